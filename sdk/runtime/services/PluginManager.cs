namespace Vantor.SDK;

/// <summary>
/// Starts the services that are plugged into the game once the first profile has been loaded: the assets in the folder
/// "Plugins", then its child objects, which sleep until then.
/// </summary>
public class PluginManager : SceneComponent
{
    ScriptablePlugin[] plugins;

    protected override void WhenCreated()
    {
        plugins = AssetStore.LoadAll<ScriptablePlugin>("Plugins").ToArray();
        SetChildrenActive(false);
        Player.OnAfterLoaded += ActivatePlugins;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= ActivatePlugins;
        foreach (var plugin in plugins)
        {
            Guard(plugin.Dispose);
            AssetStore.Release(plugin);
        }
        plugins = null;
    }

    void ActivatePlugins(Player _player, bool _isFirst)
    {
        Player.OnAfterLoaded -= ActivatePlugins;
        foreach (var plugin in plugins)
            Guard(plugin.Initialize);
        SetChildrenActive(true);
    }

    void SetChildrenActive(bool isActive)
    {
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.Child(i).SceneObject.SetActive(isActive);
    }

    /// <summary>A service that fails must spoil neither the others nor the load of the profile.</summary>
    static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, call.Target);
        }
    }
}
