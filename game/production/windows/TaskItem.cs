namespace Vantor.Game;

/// <summary>One cell of a <see cref="TaskPanel"/>.</summary>
public class TaskItem : GUIItem
{
    /// <summary>The modes of the state switcher have this order.</summary>
    public enum TaskState : byte
    {
        Empty = 0,
        Queue = 1,
        Drop = 2,
        Locked = 3,
    }

    [Stored] Text emptyText;
    [Stored, MayBeLeftOut] Text priceText;
    [Stored] Image iconImage;
    [Stored, MayBeLeftOut, Description("shown while the product waits to be collected")] SceneObject dropObject;
    [Stored] Button unlockButton;
    [Stored, MayBeLeftOut] Button claimButton;
    [Stored, MayBeLeftOut, Description("mode 0 shows a price, mode 1 means free")] ModeSwitcher priceMode;
    [Stored, Description("its modes are Empty, Queue, Drop and Locked, in this order")] ModeSwitcher stateSwitcher;

    Action onClaim, onUnlock;

    public TaskState taskState { get; private set; }

    /// <summary>Shows the slot that is for sale.</summary>
    public void Init(Action onClick, int price)
    {
        (onUnlock, onClaim) = (onClick, null);
        priceText.text = price.ToString();
        priceMode.Mode = price == 0 ? 1 : 0;
        taskState = TaskState.Locked;
        Refresh();
    }

    public void Init(Sprite sprite) => Init(false, sprite, null);

    /// <summary>Shows a queued job or a waiting product; without a sprite, a free slot.</summary>
    public void Init(bool isDrop, Sprite sprite, Action onClick)
    {
        var state = sprite == null ? TaskState.Empty : isDrop ? TaskState.Drop : TaskState.Queue;
        var isNew = sprite != null && (state != taskState || sprite != iconImage.Sprite);
        (taskState, onClaim) = (state, onClick);
        if (sprite != null)
            iconImage.Sprite = sprite;
        Refresh();
        if (isNew)
            PopOnEnable.DoScaling(iconImage.Transform);
    }

    public void Refresh()
    {
        if (stateSwitcher != null)
        {
            stateSwitcher.Mode = (int)taskState;
            return;
        }
        emptyText.SceneObject.SetActive(taskState == TaskState.Empty);
        iconImage.SceneObject.SetActive(taskState is TaskState.Queue or TaskState.Drop);
        unlockButton.SceneObject.SetActive(taskState == TaskState.Locked);
        dropObject.SetActive(taskState == TaskState.Drop);
    }

    protected override void WhenCreated()
    {
        unlockButton.Clicks.Add(() => onUnlock?.Invoke());
        claimButton.Clicks.Add(() => onClaim?.Invoke());
        if (stateSwitcher != null)
            taskState = (TaskState)stateSwitcher.Mode;
    }
}
