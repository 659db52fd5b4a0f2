namespace Vantor.Game;

/// <summary>Shows a bubble over every entity whose construction waits for the player's tap.</summary>
public static class ConstructionBubblesHandler
{
    /// <summary>Adds that bubble to a node.</summary>
    public static BubbleGroup Show(BubbleNode node, object key)
    {
        var group = node.GroupAdd(key);
        group.Icon(Icons.wip.GetSprite(), BubbleType.Drop);
        return group;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        EntityConstructionProcess.OnReadyForComplete += TryCreateBubble;
        EntityConstructionProcess.OnComplete += TryRemoveBubble;
    }

    static void TryCreateBubble(EntityBase entity)
    {
        if (entity.GetViewComponentInChildren<ConstructionRepairViewSpawner>() is { } spawner)
            spawner.TryCreateBubble();
    }

    static void TryRemoveBubble(EntityBase entity)
    {
        if (entity.GetViewComponentInChildren<ConstructionRepairViewSpawner>() is { } spawner)
            spawner.TryRemoveBubble();
    }
}
