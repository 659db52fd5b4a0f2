/*
 * Sets up the cell as its base does, then swaps in the sprite of the first record in _changeInfo
 * whose item has the same ID.
 */
namespace Vantor.Game;

/// <summary>An item cell that shows some items with another picture than their icon.</summary>
public class ChangeItemPrefab : ItemPrefab
{
    [Stored] List<ChangeInfo> _changeInfo = [];

    public override void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        // The base goes first, so that nothing it draws can replace the sprite chosen below.
        base.Init(entry, color, text, isActive, useFontColorSettings);
        foreach (var change in _changeInfo)
        {
            if (entry == null || change.Data == null || change.Data.ID != entry.ID)
                continue;
            Image.Sprite = change.Image;
            return;
        }
    }

    public class ChangeInfo
    {
        public ItemData Data;
        public Sprite Image;
    }
}
