namespace Vantor.SDK;

/// <summary>
/// Starts the game's plugins after the first profile has loaded: first the assets in the folder "Plugins", then its child
/// objects, which are inactive until then.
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

    /// <summary>A plugin that throws must not affect the other plugins or the profile load.</summary>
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
