namespace Vantor.SDK;

/// <summary>A portrait in the server's protocol. No call uses it.</summary>
public class AvatarDTO : IDTObject
{
    public string Name;
    public bool Male;
}
