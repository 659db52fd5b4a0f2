/*
 * Fills the entity targets by type, id or category, in a chosen order. Begin selects once,
 * prepares the views and completes. With AutoUpdate the stage is also registered under its root,
 * and the static handlers for created and destroyed entities then repeat the selection for each
 * registered stage. A later stage of this kind on the same root replaces that registration or
 * releases it.
 */
namespace Vantor.SDK;

/// <summary>Makes entities of the map the targets.</summary>
public class TutorialActionSetTarget : TutorialAction
{
    public enum SortType : byte
    {
        /// <summary>All entities of the given types.</summary>
        ByEntity = 0,
        /// <summary>
        /// Each number in data is cut to a ushort and names one placed entity.
        /// </summary>
        ByID = 1,
        ByCategory = 2,
    }

    public enum OrderType : byte
    {
        NoChanged = 0,
        LeftToRight = 1,
        RightToLeft = 2,
        Random = 3,
        Reversed = 4,

        /// <summary>The nearest to the middle of the view first.</summary>
        CameraDistance = 5,
    }

    /// <summary>The selection of each root that updates itself.</summary>
    static readonly UntilStop<TutorialActionSetTarget> Listeners = new();

    [Description("what the data stands for")]
    public SortType Type;

    /// <summary>
    /// Type decides how these numbers are used, so both must be set to suit each other.
    /// </summary>
    [TargetName, Description("names of entity types, of placed entities as in valley/home-yard/Barn, or of categories as in 'category NAME'")]
    public int[] data = [0];

    [Description("the order in which the found entities become targets")] public OrderType Order;

    [Description("whether entities without a view stay without one")]
    public bool DoNotCreateViewObject;

    [Description("whether it selects again whenever an entity comes or goes, until the root stops")]
    public bool AutoUpdate;

    /// <summary>
    /// Subscribes once for the whole class; the handlers find the stages through Listeners.
    /// </summary>
    static TutorialActionSetTarget()
    {
        EntityBase.OnEntityCreate += _ => SelectAgain();
        EntityBase.OnEntityDestroy += (_, _) => SelectAgain();
    }

    /// <summary>Replaces the contents of the list with the selected entities.</summary>
    public static void GetTargets(List<EntityBase> list, SortType type, OrderType order, int[] data)
    {
        GetTargets(list, type, data);
        SortTargets(list, order);
    }

    /// <summary>
    /// Results follow the order of data. A number that is given twice adds its entities twice, and
    /// an id without an entity is skipped.
    /// </summary>
    public static void GetTargets(List<EntityBase> list, SortType type, int[] data)
    {
        list.Clear();
        var entities = PlayerEntities.Current;
        foreach (var id in data)
            if (type == SortType.ByEntity)
                list.AddRange(entities.GetEntities(EntityDatabase.Get(id)));
            else if (type == SortType.ByCategory)
                list.AddRange(entities.GetEntities(id));
            else if (entities.GetEntityByID((ushort)id) is { } entity)
                list.Add(entity);
    }

    public static void SortTargets(List<EntityBase> list, OrderType order)
    {
        // NoChanged has no case, so the list stays as it was selected.
        switch (order)
        {
            case OrderType.LeftToRight or OrderType.RightToLeft:
                // With the camera's right at (1, 0, 0), entities at x = 3 and x = 5 get the keys 3
                // and 5. RightToLeft makes them -3 and -5, so the one at 5 comes first.
                var direction = GameCamera.Transform.Right * (order == OrderType.LeftToRight ? 1 : -1);
                SortBy(position => Vector3.Dot(position, direction));
                break;
            case OrderType.Random:
                list.Shuffle();
                break;
            case OrderType.Reversed:
                list.Reverse();
                break;
            case OrderType.CameraDistance:
                var middle = GameCamera.PointCamera();
                // Squared distances sort in the same order as distances and need no square root.
                SortBy(position => Vector3.DistanceSquared(position, middle));
                break;
        }

        void SortBy(Func<Vector3, float> key) => list.StableSort((a, b) => key(a.ViewObjectPosition).CompareTo(key(b.ViewObjectPosition)));
    }

    protected override void Begin()
    {
        GetTargets(Targets, Type, Order, data);
        foreach (var entity in GetTargets<EntityBase>())
        {
            // Creation comes first, because the collider request below needs the view and its map
            // object.
            if (!DoNotCreateViewObject)
                entity.ViewObjectCreate();
            if (entity.ViewObject != null && entity.GetData<ComponentMapObjectData>() is { } map && map.mapObject != null)
                map.mapObject.RequestColliders();
        }
        // Before it completes: the following stages may replace the listener, or stop the root.
        if (AutoUpdate)
            Listeners[Root] = this;
        else
            Listeners.Release(Root);
        TargetsChanged();
        Complete();
    }

    static void SelectAgain()
    {
        // Entities come and go often without any listener, and then TargetsChanged is not raised.
        if (Listeners.All.Count == 0)
            return;
        // Only the lists are refilled here; views are created and colliders requested in Begin
        // alone.
        foreach (var stage in Listeners.All.Values)
            GetTargets(stage.Targets, stage.Type, stage.Order, stage.data);
        TargetsChanged();
    }

    /// <summary>
    /// Turns the text forms of data into numbers. The category prefix is tested first, so a
    /// category name may contain a slash; other text with a slash is a placed entity, and the rest
    /// is a type name.
    /// </summary>
    public sealed class TargetNameAttribute : TextFormAttribute
    {
        const string Category = "category ";

        public override object Read(string text) => text.StartsWith(Category, StringComparison.Ordinal)
            ? Database.GetCategoryHash(text[Category.Length..])
            : text.Contains('/') ? (int)(ushort)new EntityDefaultAttribute().Read(text) : EntryNames.Find(typeof(EntityDatabase), text);
    }
}
