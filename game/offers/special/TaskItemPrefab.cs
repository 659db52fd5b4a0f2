namespace Vantor.Game;

/// <summary>One box of a bundle. Its hint shows what may be inside.</summary>
public class TaskItemPrefab : BindableGUIItem<TaskData>
{
    public BDSprite Icon { get; } = new();
    public BDString Name { get; } = new();
    public BDAction ShowHint { get; } = new();

    protected override void ApplyData(TaskData box) => (Icon.Value, Name.Value, ShowHint.Value) = (box.Icon, box.Label, () => GUIController.ShowHint(Transform, new HintData
    {
        items = box.RewardList.GetItems().ConvertAll(static item => new Item(item, 1)),
        itemsCountFormat = " ",
        flags = [HintFlags.DoNotShowOwnedCount],
        forceViewType = HintDispalyOption.Horizontal,
    }));
}
