using System.Reflection;

namespace Vantor.SDK;

/// <summary>
/// The settings of one module, made by designers: <c>[Settings] class MapSettings : Settings&lt;MapSettings&gt;</c>. The asset has the
/// class's name; without one the class's own values hold.
/// </summary>
public abstract class Settings<T> : Settings where T : Settings<T>
{
    static T instance;
    static SettingsAttribute _attribute;

    /// <summary>Null only for a class without <see cref="SettingsAttribute"/>. Throws for settings that serve tools.</summary>
    public static T Instance => instance != null ? instance : Initialize();

    protected static SettingsAttribute attribute => _attribute ??= typeof(T).GetCustomAttribute<SettingsAttribute>();

    protected static T Initialize()
    {
        if (attribute == null)
        {
            EngineLog.Error("[Settings] атрибут отсутствует для типа: " + typeof(T).Name);
            return null;
        }
        if (attribute.usage != SettingsUsage.RuntimeProject)
            throw new InvalidOperationException($"{typeof(T).Name} serves tools: the running game has none.");
        // In both cases the asset registers itself when it is enabled.
        if (AssetStore.Load<T>(string.IsNullOrEmpty(attribute.filename) ? typeof(T).Name : attribute.filename) == null)
            AssetStore.Create<T>();
        return instance;
    }

    protected override void WhenEnabled() => instance = (T)this;

    protected override void WhenDisabled()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}
