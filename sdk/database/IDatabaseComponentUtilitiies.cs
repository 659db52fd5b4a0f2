namespace Vantor.SDK;

public static class IDatabaseComponentUtilitiies
{
    /// <summary>What the component's class says about its use, or null.</summary>
    public static IDatabaseComponentSettings GetSettings(Type type)
    {
        foreach (var attribute in type.GetCustomAttributes(true))
            if (attribute is IDatabaseComponentSettings settings)
                return settings;
        return null;
    }

    public static IDatabaseComponentSettings GetSettings(IDatabaseComponent component) => GetSettings(component.GetType());

    /// <summary>Returns the component itself if it has that type, or else the first such object that it provides.</summary>
    public static bool TryConvert(IDatabaseComponent component, Type type, out object data)
    {
        data = null;
        if (type.IsInstanceOfType(component))
            data = component;
        else if (component is IDatabaseComponentContainer container)
            foreach (var asset in container.GetAssets())
                if (asset != null && type.IsInstanceOfType(asset))
                {
                    data = asset;
                    break;
                }
        return data != null;
    }

    public static bool TryConvert<T>(IDatabaseComponent component, out T data)
    {
        var found = TryConvert(component, typeof(T), out var converted);
        data = found ? (T)converted : default;
        return found;
    }
}
