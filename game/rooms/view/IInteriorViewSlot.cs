namespace Vantor.Game;

/// <summary>Shows at most one sprite of a room's picture.</summary>
public interface IInteriorViewSlot
{
    Transform Transform { get; }
    string Name { get; }

    /// <summary>Prepares a new slot object and hides it.</summary>
    void Init(Transform _root, RoomSlot _slot);

    /// <summary>Shows a sprite at the part's place. Without a sprite it hides the slot and returns false.</summary>
    bool SetPart(Sprite _image, ItemPart _itemPart, InteriorViewSlot.ItemDisplayMode _mode);

    /// <summary>Does the same with an effect, which may be null.</summary>
    bool AnimatePart(Sprite _image, ItemPart _itemPart, SlotEffects.AppearEffect _appearEffect);

    void DisablePart();
}
