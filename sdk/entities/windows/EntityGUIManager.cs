/*
 * Finds the window for an entity through one ordered list of links, which GetLinks builds. While
 * the component is enabled, AssignWindow puts a handler on the map object data of the current
 * player's entities, and the handler opens the window. The static methods instead search the same
 * list through Instance at the moment of the call.
 */
namespace Vantor.SDK;

/// <summary>
/// Opens an entity's window when a tap on it is not used for anything else. The first link that matches names the window: links by class
/// come first, then those by type, then those by category.
/// </summary>
public class EntityGUIManager : SceneComponent
{
    public BehaviourLink[] BehaviourLinks = [];
    public EntityLink[] EntityLinks = [];
    public CategoryLink[] CategoryLinks = [];

    [Stored, Description("files with more links")]
    EntityWindowLinks[] linkFiles = [];

    /// <summary>
    /// Built on first use and then kept, so later changes to the arrays or the link files are not
    /// seen.
    /// </summary>
    List<GUILink> links;

    public static EntityGUIManager Instance { get; set; }

    /// <summary>Returns whether a window has opened.</summary>
    public static bool OpenEntityInterface(EntityBase entity) =>
        FindLink(entity) is { } link && link.OpenWindow(entity, out var isOpened) && isOpened;

    /// <summary>The class of the entity's window, or null.</summary>
    public static Type GetEntityLinkedInterface(EntityBase entity) => FindLink(entity)?.Type;

    /// <summary>Starts or stops linking windows to entities. Those that are linked stay so.</summary>
    public void GUILinksSetActive(bool isActive)
    {
        // Removed first in either case, so that a repeated call with true does not leave
        // AssignWindow subscribed twice.
        EntityBase.OnEntityCreate -= AssignWindow;
        if (!isActive)
            return;
        // Entities that exist already are linked here; those created later come through the event.
        if (PlayerEntities.Current != null)
            foreach (var entity in PlayerEntities.Current.GetEntities())
                AssignWindow(entity);
        EntityBase.OnEntityCreate += AssignWindow;
    }

    protected override void WhenCreated()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void WhenEnabled() => GUILinksSetActive(true);

    protected override void WhenDisabled() => GUILinksSetActive(false);

    static GUILink FindLink(EntityBase entity) => Instance == null ? null : Instance.GetLinks().Find(link => link.IsMatched(entity));

    List<GUILink> GetLinks()
    {
        if (links != null)
            return links;
        // Within each kind, the component's own links stand before those of the files, so they win
        // when both match.
        links = [.. BehaviourLinks];
        foreach (var file in linkFiles)
            links.AddRange(file.BehaviourLinks);
        links.AddRange(EntityLinks);
        foreach (var file in linkFiles)
            links.AddRange(file.EntityLinks);
        links.AddRange(CategoryLinks);
        foreach (var file in linkFiles)
            links.AddRange(file.CategoryLinks);
        return links;
    }

    void AssignWindow(EntityBase entity)
    {
        // Caught for each entity, so that one failure does not end the loop in GUILinksSetActive
        // or reach the code that raises OnEntityCreate.
        try
        {
            if (!entity.Player.IsCurrent)
                return;
            // The first match ends the search even when its link has no window type. Such a link
            // keeps an entity from getting a window through a later one.
            foreach (var link in GetLinks())
                if (link.AssignWindow(entity))
                    return;
        }
        catch (Exception e)
        {
            EngineLog.Error($"Thrown {e.Message} while creating {(entity == null ? "null" : entity.name)}", this);
        }
    }

    public abstract class GUILink
    {
        [Description("the class of the window")]
        public TypeSerialized Type = new();

        public abstract bool IsMatched(EntityBase entity);

        /// <summary>Lets taps on the entity open the window. Returns whether the link matches.</summary>
        public bool AssignWindow(EntityBase entity)
        {
            if (!IsMatched(entity))
                return false;
            if (Type?.Type != null && entity.GetData<ComponentMapObjectData>() is { } data)
            {
                // The handler is kept in the data because a new lambda could not be used to
                // unsubscribe the old one. Taking the old one off first means that an entity
                // linked again, as on each enabling, still opens its window once per event.
                data.OnSelectSecond -= data.WindowHandler;
                data.WindowHandler = isCurrent =>
                {
                    if (isCurrent)
                        Open(entity);
                };
                data.OnSelectSecond += data.WindowHandler;
            }
            return true;
        }

        /// <summary>Returns whether the link matches.</summary>
        public bool OpenWindow(EntityBase entity, out bool isOpened)
        {
            isOpened = false;
            if (!IsMatched(entity))
                return false;
            isOpened = Open(entity);
            return true;
        }

        /// <summary>
        /// Returns false without a window type, a GUIManager or a window of that class. Only an
        /// EntityWindowBase is given the entity; other windows open without it.
        /// </summary>
        bool Open(EntityBase entity)
        {
            var window = Type?.Type == null || GUIManager.Instance == null ? null : GUIManager.Instance.GetWindow(Type);
            return window != null && (window is EntityWindowBase entityWindow ? entityWindow.Open(entity) : window.Open());
        }
    }

    public class BehaviourLink : GUILink
    {
        [Description("the class of the entities, or a base class")]
        public TypeSerialized Behaviour = new(typeof(EntityBase));

        /// <summary>
        /// Subclasses match too, so a link left at EntityBase matches every entity and hides all
        /// links behind it. Without a class it matches nothing.
        /// </summary>
        public override bool IsMatched(EntityBase entity) => Behaviour?.Type?.IsInstanceOfType(entity) ?? false;
    }

    public class EntityLink : GUILink
    {
        public EntityData Entity;

        public override bool IsMatched(EntityBase entity) => entity.EntityData == Entity;
    }

    public class CategoryLink : GUILink
    {
        [Category] public int Category;

        public override bool IsMatched(EntityBase entity) => entity.EntityData.Category == Category;
    }
}
