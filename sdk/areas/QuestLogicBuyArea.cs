namespace Vantor.SDK;

/// <summary>The objective to open an area.</summary>
public class QuestLogicBuyArea : QuestLogic
{
    public enum SelectionKind
    {
        Manual = 0,

        /// <summary>The cheapest locked area whose level is below the player's.</summary>
        Auto = 1,
    }

    static readonly Vector3 abovePriceTag = new(0, 2.4f, 0);

    [Description("Manual uses AreaIndex; Auto takes the cheapest locked area below the player's level")] public SelectionKind Kind;
    public int AreaIndex = -1;

    [Description("added to the quest's reward for each coin that the area is worth")]
    public Item[] RewardPerCoin = [];

    public Area Target
    {
        get => AreaManager.GetArea(AreaIndex);
        set => AreaIndex = value == null ? -1 : value.Index;
    }

    public override ITimer Work => Target == null ? null : new TimerInfo(Target.UnlockFinishTime, Target.UnlockTimeCashed);

    bool IsOpen => Player.Active != null && Player.Active.IsCurrent && AreaManager.GetUnlocked(AreaIndex);

    public override bool ShouldAbandon() => Target == null;

    public override void InitObjectives(bool _forced)
    {
        if (Target == null || _forced)
            SelectArea();
    }

    /// <summary>
    /// Points at the price tag, because the middle of an area may be water or a wood, and shows the land around it. Once the price is paid, the tag is
    /// gone, and the area itself has a bubble.
    /// </summary>
    public override void Show()
    {
        if (Target == null)
            return;
        if (Target.UnlockFinishTime <= 0 && Target.SceneObject.GetBelow<AreaPrefabTag>() is var tag && tag != null)
            GameCamera.Instance.ShowObject(tag.SceneObject, OwnerActions, true, abovePriceTag, true);
        else
            GameCamera.Instance.ShowObject(OwnerActions, Target.SceneObject);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal);
    }

    public override Item[] GetBonusReward() => RewardPerCoin.Length == 0 || Target == null ? null
        : Array.ConvertAll(RewardPerCoin, item => new Item(item.Data, Math.Ceiling(item.Count * Target.BasicPrice)));

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (Kind != SelectionKind.Manual)
            data["i"] = AreaIndex;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        if (Kind == SelectionKind.Auto)
            AreaIndex = _data.Get("i", -1);
    }

    protected override void OnQuestBegin()
    {
        SelectArea();
        Area.OnGlobalUnlocked -= OnAreaUnlocked;
        Area.OnGlobalUnlocked += OnAreaUnlocked;
    }

    protected override void OnStart()
    {
        if (IsOpen)
            Complete();
    }

    protected override void Unsubscribe()
    {
        Area.OnGlobalUnlocked -= OnAreaUnlocked;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this,
        Language.Get("QuestBuyArea", [Target == null ? "???" : Target.ObjectName.CapitalLocalize()]), "QuestBuyArea_hint".Localize(), Icons.area.GetSprite(), IsOpen);

    void SelectArea()
    {
        if (Kind != SelectionKind.Auto || IsLoaded || AreaManager.instance == null)
            return;
        Area cheapest = null;
        foreach (var area in AreaManager.instance.Areas)
            if (!area.Unlocked && area.Level < Player.Current.level && (cheapest == null || area.BasicPrice < cheapest.BasicPrice))
                cheapest = area;
        Target = cheapest;
    }

    void OnAreaUnlocked(Area area, bool unlocked)
    {
        if (!unlocked || area.Index != AreaIndex)
            return;
        RaiseProgressUpdate();
        Complete();
    }
}
