namespace Vantor.Game;

/// <summary>Keeps a clock over an area whose timer runs, and an icon over one that waits for its tap.</summary>
public static class AreaBubbleCreator
{
    const string Key = "timer";

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Init()
    {
        Player.OnBeforeLoad += HideAll;
        Area.OnTimerBegin += PutTimer;
        Area.OnTimerEnd += PutFinishedIcon;
        Area.OnGlobalUnlocked += RefreshIcons;
    }

    public static void HideAll(Player player, bool isFirstLoad)
    {
        if (AreaManager.instance != null)
            AreaManager.instance.Areas.ForEach(static area => RefreshIcons(area, true));
    }

    public static void RefreshIcons(Area area, bool unlocked)
    {
        if (unlocked)
            Bubbles.HideAll(area);
        else if (area.UnlockFinishTime > 0 && !area.IsTimerRunning)
            PutFinishedIcon(area);
    }

    public static void PutTimer(Area area) => Put(area, static group => group.AddPrefab(BubbleType.Clock));
    public static void PutFinishedIcon(Area area) => Put(area, static group => group.Icon(Icons.area.GetSprite(), BubbleType.Icon));

    /// <summary>A tap on the bubble counts as a tap on its area.</summary>
    static void Put(Area area, Func<BubbleGroup, Bubble> add)
    {
        if (Bubbles.instance != null)
            add(Bubbles.GetBubbleNode(area.Transform).GroupAdd(Key)).AddOnClick(() => AreaManager.SelectArea(area));
    }
}
