namespace Vantor.Game;

/// <summary>The marker of a bonus on the album's bar.</summary>
public class UIItemCollectionsAdditionalRewardView : BindableGUIItem<CollectionsRewardData>
{
    public enum CompletedStatusEnum
    {
        No = 0,
        Yes = 1,
    }

    public BDString RequireCompletedCount { get; } = new();
    public BDEnum<CompletedStatusEnum> CompletedStatus { get; } = new();
    public BDAction ShowHint { get; } = new();

    protected override void ApplyData(CollectionsRewardData row)
    {
        RequireCompletedCount.Value = row.RequireCompleted.ToString(CultureInfo.InvariantCulture);
        CompletedStatus.Value = row.IsTaken ? CompletedStatusEnum.Yes : CompletedStatusEnum.No;
        ShowHint.Value = () => GUIController.ShowHint(Transform, new HintData { items = row.Rewards, flags = [HintFlags.CleanDescription] });
    }
}
