namespace Vantor.SDK;

/// <summary>Chooses quests by their category, by the list that holds them, and by their state.</summary>
public class QuestsFilter
{
    [Flags]
    public enum BySource
    {
        None = 0,
        Global = 2,
        Scene = 4,

        /// <summary>Makes a list read the quests that other scenes have saved. Those pass only together with <see cref="Active"/>.</summary>
        OtherScenes = 8,

        Active = Global | Scene,
    }

    [Flags]
    public enum ByStatus
    {
        Pending = 1,
        Incomplete = 2,
        Ready = 4,
        Complete = 8,
        AnyActive = Incomplete | Ready,
        Any = Pending | AnyActive,
    }

    [StoredAs("Filter"), Description("the lists to which a quest may belong")]
    public BySource SourceFilter = BySource.Active;

    public ByStatus StatusFilter = ByStatus.AnyActive;

    [Category, Description("the categories that pass; all when there are none")]
    public int[] Categories = [];

    public bool Check(QuestActionsOrder order) => IsMatchingCategory(order) && IsMatchingFilter(order) && IsMatchingStatus(order);

    public bool IsMatchingCategory(QuestActionsOrder order) => Categories.Length == 0 || Array.IndexOf(Categories, order.OwnerQuest.Category) >= 0;

    public bool IsMatchingFilter(QuestActionsOrder order) =>
        (SourceFilter & BySource.Active) == BySource.Active || IsMatchingFilter(BySource.Scene, order) || IsMatchingFilter(BySource.Global, order);

    public bool IsMatchingFilter(BySource source, QuestActionsOrder order)
    {
        if ((SourceFilter & source) == 0)
            return false;
        foreach (var list in source == BySource.Scene ? QuestManager.Current.SceneQuestGroups : QuestManager.Current.QuestGroups)
            if (list.Contains(order.OwnerQuest))
                return true;
        return false;
    }

    /// <summary>A quest in which no act runs always passes.</summary>
    public bool IsMatchingStatus(QuestActionsOrder order)
    {
        if ((StatusFilter & ByStatus.AnyActive) == ByStatus.AnyActive || order.Active == null)
            return true;
        var status = order.IsComplete ? ByStatus.Complete : QuestManager.Current.IsRewardPending(order) ? ByStatus.Ready : ByStatus.Incomplete;
        if (order.Active.HasRequest)
            status |= ByStatus.Pending;
        return (StatusFilter & status) != 0;
    }
}
