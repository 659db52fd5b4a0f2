namespace Vantor.Samples;

/// <summary>
/// Jumps ahead in the valley that is open, so that a late feature can be tried in seconds. Tests call these methods, and step files have the
/// steps "level 12", "quest first-cargo", "give coin 500" and "skip 3600". Like all samples, this is not in the game that players get.
/// </summary>
public static class Shortcuts
{
    /// <summary>
    /// Begins a quest at its level. All quests before it count as complete, and the land, ruins and buildings of their goals are there.
    /// </summary>
    public static void GoToQuest(QuestData quest)
    {
        Player.Current.level = Math.Max(Player.Current.level, quest.Level);
        // Only entities with a view take up cells, and a farm that has just been opened still lacks some.
        PlayerEntities.Current.OnActivated();
        foreach (var earlier in MarkEarlier(quest))
            FulfilGoals(earlier);
        QuestManager.Current.QuestBegin(quest);
    }

    /// <summary>Gives the player the land, ruins and buildings that the goals of a quest ask for.</summary>
    public static void FulfilGoals(QuestData quest, Vector3? near = null)
    {
        foreach (var act in quest.Stages)
            Array.ForEach(act.AllObjectives, goal => Fulfil(goal, near));
    }

    /// <summary>Marks the quests before this one as complete, and returns those that were not, the earliest first.</summary>
    public static List<QuestData> MarkEarlier(QuestData quest)
    {
        var marked = new List<QuestData>();
        foreach (var earlier in quest.RequiredQuests)
        {
            if (QuestManager.Current.IsComplete(earlier))
                continue;
            marked.AddRange(MarkEarlier(earlier));
            QuestManager.Current.MarkComplete(earlier);
            marked.Add(earlier);
        }
        return marked;
    }

    /// <summary>Moves the clock on. From then on it follows the frames.</summary>
    public static void Skip(double seconds) => FrameTime.UtcNow += TimeSpan.FromSeconds(seconds);

    /// <summary>Repairs a ruin, or finishes a building site, at once and for free.</summary>
    public static void Mend(EntityBase ruin)
    {
        if (CCRepairableController.GetRepairData(ruin) is { } component)
            CCRepairableController.MakeRepaired(ruin, component);
        else if (ruin.GetCustomComponent<CCConstructionSite>() is { Repaired: false } site)
            Finish(site);
        else if (ruin.GetData<ComponentRepairableData>() != null)
            ComponentRepairable.MakeRepaired(ruin);
    }

    /// <summary>Gives the player what the site still needs, and hands it in.</summary>
    public static void Supply(IConstructionSite site)
    {
        PlayerItems.Current.AddItems(site.GetMissingItems(), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        site.Process.TryDepositItems(site.GetMissingItems(), null, "shortcut");
    }

    public static void Finish(IConstructionSite site)
    {
        Supply(site);
        site.Process.SpeedUp(true);
        site.Process.ConfirmConstructionComplete();
    }

    /// <summary>Creates a finished entity on free cells near a point, by default in the Home Yard.</summary>
    public static EntityBase Create(EntityData type, Vector3? near = null)
    {
        var entity = EntityBase.Create(type, near ?? new Vector3(-8.5f, 0, 7.5f));
        entity.ViewObjectCreate();
        var place = Vector3.Zero;
        if (entity.GetViewComponent<MapObject>() is { IsDynamic: false } mapObject && Map.FindFreeSpace(mapObject, entity.Position, ref place, 32))
        {
            entity.ViewObjectPosition = place;
            mapObject.ApplyToMap();
        }
        return entity;
    }

    static void Fulfil(QuestLogic goal, Vector3? near)
    {
        var entities = PlayerEntities.Current;
        switch (goal)
        {
            case QuestLogicBuyArea land when AreaManager.GetArea(land.AreaIndex) is var area && area != null:
                area.Set(true, true);
                break;
            case QuestLogicRepairEntitySecond repair:
                Mend(entities.GetEntity(repair.Target));
                break;
            case QuestLogicConstruct building when entities.GetEntity(building.EntityType) is var site && site != null
                && site.GetCustomComponent<CCConstructionSite>() is { Repaired: false }:
                Mend(site);
                break;
            case QuestLogicConstruct building:
                for (var count = entities.GetEntities(building.EntityType).Count; count < building.RequiredCount; count++)
                    Create(building.EntityType, near).OnBuild();
                break;
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void AddSteps()
    {
        AddStep("level", static level => Player.Current.level = int.Parse(level, CultureInfo.InvariantCulture));
        PlayerScript.Add("skip", static seconds => Skip(double.Parse(seconds, CultureInfo.InvariantCulture)));
        AddStep("quest", static name => GoToQuest(QuestDatabase.Get(name) is { } quest ? quest : throw new FormatException("There is no such quest.")));
        AddStep("give", static goods =>
        {
            if (goods.Split(' ') is not [var name, var count] || ItemDatabase.Get(name) is not { } item)
                throw new FormatException("Write an item and a count, as in \"give coin 500\".");
            PlayerItems.Current.AddItem(item, double.Parse(count, CultureInfo.InvariantCulture), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        });
    }

    static void AddStep(string verb, Action<string> step) => PlayerScript.Add(verb, rest =>
    {
        if (Player.Current == null || !Player.Current.IsLoaded)
            throw new InvalidOperationException("No farm is open yet. Put the step \"until field\" before this one.");
        step(rest);
    });
}
