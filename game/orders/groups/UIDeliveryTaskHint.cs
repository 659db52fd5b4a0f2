namespace Vantor.Game;

/// <summary>Pops up over a selected member of a group, lists all its goods and hands them in.</summary>
public class UIDeliveryTaskHint : DeliveryPopUp
{
    [Stored, Description("the cells whose selection it answers; each has an IHaveQuest")] SceneComponent[] quests = [];
    [Stored, Description("moves the content up or down so that it stays in view")] bool useAutoShifting;
    [Stored] Button sendButton;
    [Stored, Description("its modes are the states of an order: none, pending, active and complete")] ModeSwitcher _modeSwitcher;
    [Stored] GUIList itemsList;
    [Stored, Description("the payment tag of handing in")] string concatenatedActionId = "";
    [Stored, Description("holds all that is seen")] RectTransform dinamicContainer;
    [Stored, Description("the room that shifting keeps below and above")] Vector2 offset;

    IHaveQuest questUser;

    public void OnTap(object element)
    {
        questUser = element as IHaveQuest;
        if (element is not SceneComponent cell || questUser?.GetQuestData() is not { } quest)
        {
            Hide();
            return;
        }
        _modeSwitcher.Mode = (int)quest.State;
        itemsList.ShowItems(quest.Tasks.ToItems(), quest.State == QuestState.Active);
        Transform.Position = cell.Transform.Position;
        Show();
        // The layout needs two frames to measure the new content.
        Delay.Call(() => Delay.Call(SetPosition));
    }

    public void SetPosition()
    {
        if (this == null || !useAutoShifting)
            return;
        var half = dinamicContainer.Rect.Height / 2;
        var y = Math.Min(Math.Max(offset.X - half, -Transform.LocalPosition.Y), half - offset.Y);
        dinamicContainer.LocalPosition = new(dinamicContainer.LocalPosition.X, y, 0);
    }

    public void CompleteTask()
    {
        Hide();
        if (questUser is SceneComponent cell)
            TaskGroup.HandIn(questUser.GetQuestData(), cell.SceneObject, concatenatedActionId);
    }

    protected override bool KeepsOpen(Vector2 point) => dinamicContainer.Contains(point, GameCamera.GUICamera);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        sendButton.Clicks.Add(CompleteTask);
        foreach (var cell in quests)
            cell.SceneObject.Get<IHaveQuest>().OnSelected += OnTap;
    }

    protected override void WhenDestroyed()
    {
        foreach (var cell in quests)
            if (cell != null)
                cell.SceneObject.Get<IHaveQuest>()?.OnSelected -= OnTap;
    }
}
