namespace Vantor.SDK;

/// <summary>Documents which platforms a plugin is for.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class PluginAttribute : Attribute
{
    public PluginAttribute(params PlatformType[] platforms) => Platforms = platforms;

    public PluginAttribute(params PlatformGroup[] groups)
    {
        var platforms = new List<PlatformType>();
        foreach (var group in groups)
            foreach (var platform in group.AllTypes())
                platforms.AddOnce(platform);
        Platforms = platforms;
    }

    public PluginAttribute() => Platforms = [];

    public IReadOnlyList<PlatformType> Platforms { get; }
}
