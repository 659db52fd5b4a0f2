namespace Vantor.SDK;

/// <summary>A game in the server's protocol. No call uses it.</summary>
public class GameDTO : IDTObject
{
    public ushort Id;
    public string Name, Bundle;
}
