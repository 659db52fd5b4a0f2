namespace Vantor.SDK;

/// <summary>The gifts sent to one player.</summary>
public class GiftsListDTO : IDTObject
{
    public uint profileId;
    public GiftDTO[] gifts;
}
