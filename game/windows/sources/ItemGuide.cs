namespace Vantor.Game;

/// <summary>Answers "Show" for an item: it leads to a source, or tells at which level the item comes.</summary>
public static class ItemGuide
{
    const float MessageSeconds = 2.5f;

    /// <summary>An item whose source does not explain itself has a text NAME_source, which is shown as well.</summary>
    public static void Show(ItemData item)
    {
        // A scene without a map has no place to show.
        if (GameCamera.Instance == null)
            return;
        if (item != null && item.Level > Player.Current.level)
        {
            TellLevel(item, item.Level);
            return;
        }
        if (ShowWayHome())
            return;
        ExItems.ShowProducerDefault(item);
        if (item != null && Language.Has(item.ObjectName + "_source"))
            Tell((item.ObjectName + "_source").Localize());
    }

    /// <summary>All sources, orders and finds lie in the main scene. From another one, this leads to it and returns true.</summary>
    public static bool ShowWayHome()
    {
        var way = PlayerSceneManager.IsMainScene() ? null : SceneConnectionData.PathfindNext(PlayerSceneManager.Instance.Main);
        if (way == null)
            return false;
        GameCamera.Instance.ShowObject(null, way.SceneObject);
        Tell("source_in_valley".Localize());
        return true;
    }

    /// <summary>Names the building that makes the item. Without one, it returns the item's description.</summary>
    public static string GetHint(ItemData item)
    {
        if (item == null)
            return null;
        var producer = ComponentJobQueue.GetProducerGlobal(item.ID);
        return producer == null ? (item.ObjectName + "_info").Localize() : $"{"made_by".Localize()} {producer.ObjectName.CapitalLocalize()}";
    }

    /// <summary>Tells how long an item has to wait for the place that makes it, if at all, and lets that place open its panel on the item's page.</summary>
    public static void ExplainPlace(ItemData item, EntityBase producer)
    {
        UIFeedBase.Wanted = item;
        if (item != null && ExItems.SecondsTillUse(producer) is >= 1 and var seconds)
            Tell(Language.Get("source_wait", item.ObjectName.CapitalLocalize(), Language.SecToTime(seconds)));
    }

    public static void Tell(string text) => SoaringText.Show(text, MessageSeconds);

    public static void TellLevel(DatabaseEntry entry, int level) => Tell(Language.Get("source_level", entry.ObjectName.CapitalLocalize(), $"{level}"));

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Subscribe() => ItemSources.OnShowRequested += Show;
}
