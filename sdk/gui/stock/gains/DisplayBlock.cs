namespace Vantor.SDK;

/// <summary>Names an item whose spending shows no effect.</summary>
public class DisplayBlock
{
    public ItemData ItemId;

    public bool ApplyBlock(int id, double count) => count < 0 && id == Item.IdOf(ItemId);
}
