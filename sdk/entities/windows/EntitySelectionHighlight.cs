namespace Vantor.SDK;

/// <summary>Frames a tapped object only when it is an entity of one of the listed categories.</summary>
public class EntitySelectionHighlight : SelectionHighlight
{
    [Stored, Category] int[] entityCategories = [];

    [Stored, Id(typeof(EntityDatabase)), Description("types of these categories that get no frame")]
    int[] entityExceptions = [];

    readonly HashSet<int> entitiesToHighlight = [];

    public bool AllowHighlight(EntityBase entity) => entity != null && entity.EntityData != null && entitiesToHighlight.Contains(entity.EntityData.ID);

    public override void SelectTransform(IMapObject mapobject)
    {
        if (mapobject != null && mapobject.gameObject.Get<EntityView>() is { } view && AllowHighlight(view.Entity))
            base.SelectTransform(mapobject);
        else
            Hide();   // A window that this tap opens would keep the frame around the last object.
    }

    public void CacheEntities()
    {
        entitiesToHighlight.Clear();
        foreach (var type in EntityDatabase.GetWithCategory(entityCategories))
            entitiesToHighlight.Add(type.ID);
        entitiesToHighlight.ExceptWith(entityExceptions);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Player.OnAfterLoaded += Load;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Player.OnAfterLoaded -= Load;
    }

    void Load(Player player, bool isFirst) => CacheEntities();
}
