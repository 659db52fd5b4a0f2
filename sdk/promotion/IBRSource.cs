namespace Vantor.SDK;

/// <summary>Supplies the configuration and the pictures of the promotions.</summary>
public interface IBRSource
{
    /// <summary>Whether the router should prefer this kind of source to the default one.</summary>
    static virtual bool IsSupported() => false;

    /// <summary>Returns null on failure.</summary>
    Task<JsonObject> LoadConfig();

    bool UseStatistics { get; }

    /// <summary>Returns null on failure. The caller destroys the texture.</summary>
    Task<Texture> LoadTexture(LoadedBase picture);

    /// <summary>While this is false, the router loads, shows and pays nothing.</summary>
    bool IsAvailable => true;
}
