namespace Vantor.Game;

/// <summary>One sheet on the board of the orders window.</summary>
public class UIOrderItem : GUIItem, IPointerClick
{
    const float MostTilt = 5;

    [Stored, Description("shown while the slot holds an order")] SceneObject activeFold;
    [Stored, Description("shown while it waits for one")] SceneObject inactiveFold;
    [Stored, Description("shown when the order can be sent")] SceneObject checkMark;
    [Stored, MayBeLeftOut, Description("shown in place of the goods once they are handed in")] SceneObject sentMark;
    [Stored, MayBeLeftOut] GUIList needList;
    [Stored] GUIList rewardList;
    [Stored, Description("its parameter IsActive is true while the sheet is chosen")] Animator anim;
    [Stored] Text timeText;
    [Stored, Sound] string tapSound = "";

    QuestInfo order;

    public Vector3 DefaultScale { get; private set; }
    public Quaternion DefaultRotation { get; private set; }

    /// <summary>Holds the sheet's animation, so that the sheets can appear one after another.</summary>
    public bool IsPaused
    {
        set => anim.Speed = value ? 0 : 1;
    }

    public void Set(QuestInfo order, int index)
    {
        (this.order, this.index) = (order, index);
        Transform.LocalRotation = DefaultRotation;
        var hasOrder = order is { State: not QuestState.None };
        activeFold.SetActive(hasOrder);
        inactiveFold.SetActive(!hasOrder);
        ShowTime();
        if (!hasOrder)
            return;
        var isSent = EntityDelivery.IsHandedIn(order);
        checkMark.SetActive(order.State != QuestState.Pending && order.Ready);
        sentMark.SetActive(isSent);
        needList.ShowItems(isSent ? [] : order.Tasks, true);
        rewardList.ShowItems(order.ShownRewards);
    }

    public void OnSelected(Vector3 scale)
    {
        Transform.LocalScale = scale;
        anim.SetBool("IsActive", true);
    }

    public void OnDeselected()
    {
        Transform.LocalScale = DefaultScale;
        anim.SetBool("IsActive", false);
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        Sound.Play(tapSound);
        UIOrdersInterface.Instance.SelectOrder(index);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        DefaultScale = Transform.LocalScale;
        DefaultRotation = Maths.FromEuler(0, 0, Dice.Range(-MostTilt, MostTilt));
    }

    protected override void WhenEnabled() => Clocks.OnTick += ShowTime;
    protected override void WhenDisabled() => Clocks.OnTick -= ShowTime;

    void ShowTime()
    {
        var secondsLeft = order == null ? 0 : order.time - Clocks.time;
        timeText.text = secondsLeft > 0 ? Language.SecToTime(secondsLeft) : "";
    }
}
