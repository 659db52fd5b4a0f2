namespace Vantor.Game;

/// <summary>A machine that works on an area until the area's timer ends. A tap on it selects the area.</summary>
public class EntityMower : EntityOnArea
{
    const byte ClickPriority = 5;
    const string OffState = "off";

    [Stored, Description("how often a working animation is repeated, at least and at most")]
    IntPair loopCount = new(2, 4);

    UnitAppearance unitAppearence;

    public override void Init()
    {
        base.Init();
        MapData.IsClickableSet(this, true, ClickPriority);
        MapData.OnSelectFirst += OnSelect;
    }

    public override void Deinit()
    {
        base.Deinit();
        Area.OnTimerEnd -= OnTimerEnd;
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        Area.OnTimerEnd += OnTimerEnd;
        unitAppearence = GetViewComponentInChildren<UnitAppearance>();
        StartActivity(Work());
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        Area.OnTimerEnd -= OnTimerEnd;
    }

    public bool OnSelect(bool isCurrentPlayer)
    {
        if (isCurrentPlayer && Area != null)
            AreaManager.SelectArea(Area);
        return isCurrentPlayer;
    }

    public void OnTimerEnd(Area area)
    {
        if (Area == null || area.Index != Area.Index)
            return;
        Area.OnTimerEnd -= OnTimerEnd;
        StopActivity();
        unitAppearence.TriggerState(OffState);
    }

    IEnumerator Work()
    {
        while (ViewObject != null)
        {
            unitAppearence.TriggerState(unitAppearence.IdleAnimationStates.GetRandom().Hash, false);
            yield return null;
            yield return Yield.Seconds(unitAppearence.CurrentAnimationTime * Dice.Range(loopCount.Left, loopCount.Right + 1));
            unitAppearence.TriggerState(OffState);
            yield return null;
            yield return Yield.Seconds(unitAppearence.CurrentAnimationTime * 2);
        }
    }
}
