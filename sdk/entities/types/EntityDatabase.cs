/*
 * Holds the entity types, the manager of their component kinds and the settings of each category.
 * The manager is made on first use if none was stored, and is set up and shut down as the database
 * is registered and unregistered. When a type binds its component data, RequestSettings looks in
 * the type's category and climbs towards the default settings until it finds settings or makes
 * them.
 */
namespace Vantor.SDK;

/// <summary>The types of all entities, and the kinds of components that they have.</summary>
public class EntityDatabase : Database<EntityDatabase, EntityData, EntityDatabase.CategorySettings>
{
    [Stored("components"), Description("the kinds of components that every type has")]
    ComponentsManager _components;

    public ComponentsManager Components
    {
        get
        {
            if (_components == null)
                _components = ComponentsManager.Create(this);
            // Set on each access, so a stored manager, which did not come from Create, has its
            // owner too.
            _components.Owner = this;
            return _components;
        }
    }

    /// <summary>The types whose entities are of that class or derive from it.</summary>
    public List<EntityData> GetByBehaviour<T>()
    {
        var found = new List<EntityData>();
        foreach (var entry in this)
            if (typeof(T).IsAssignableFrom(entry.GetBehaviour()))
                found.Add(entry);
        return found;
    }

    /// <summary>The category's settings for a kind of component. A category without its own shares those of the category above it.</summary>
    internal ComponentSettings RequestSettings(CategorySettings category, ComponentController controller)
    {
        var settings = category.ComponentSettings.Find(controller.GetSettingsType().IsInstanceOfType);
        if (settings != null)
        {
            if (settings.Owner == null)
                controller.Adopt(settings);
            return settings;
        }
        // Only the default settings make new ones. If category A lies below B and neither has any,
        // both end up with the very object of the default settings, so a change through one shows
        // in all.
        settings = category == DefaultSettings ? controller.MakeSettings(category.Name) : RequestSettings(ParentOf(category), controller);
        // Kept in the category's own list because EntityData.GetSettings searches only there.
        category.ComponentSettings.Add(settings);
        return settings;
    }

    protected override void OnRegistered() => Components.Init();

    protected override void OnUnregistered() => Components.DeInit();

    CategorySettings ParentOf(CategorySettings category)
    {
        foreach (var above in EnumerateParentSettings(category))
            return (CategorySettings)above;
        return DefaultSettings;
    }

    public class CategorySettings : Settings
    {
        [Description("settings of component kinds; those left out come from the category above, or the default settings")]
        public List<ComponentSettings> ComponentSettings = [];

        [Description("the class of its entities, unless a type names another")]
        public TypeSerialized CustomBehaviour = new();

        [Description("the tag of the notification at the end of a job; empty for none")]
        public string Notification = "";

        [Description("the tag under which spending on its entities is reported")]
        public string PaymentTag = "craft";
    }
}
