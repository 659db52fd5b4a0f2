namespace Vantor.SDK;

// Showing the player an entity of a type.
public static partial class ExShow
{
    /// <summary>Shows one of the current player's entities of these types. Does nothing when there is none.</summary>
    public static void ShowObject(this GameCamera _, object owner, IEnumerable<EntityData> kinds)
    {
        var found = new List<IObjectGetter>();
        foreach (var kind in kinds)
            found.AddRange(PlayerEntities.Current.GetEntities(kind));
        if (found.Count > 0)
            ShowObject(_, owner, found, false);
    }

    public static void ShowObject(this GameCamera _, object owner, EntityData kind) => ShowObject(_, owner, (EntityData[])[kind]);
}
