namespace Vantor.SDK;

/// <summary>The portraits that players can choose.</summary>
public class AvatarsDTO : IDTObject
{
    /// <summary>The address of a picture; {0} stands for its name.</summary>
    public string url;
    public string icon;
    public string[] avatars;
}
