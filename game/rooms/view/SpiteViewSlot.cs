namespace Vantor.Game;

/// <summary>A slot of a room that is drawn in the world. It plays no effects.</summary>
public class SpiteViewSlot : SceneComponent, IInteriorViewSlot
{
    [Stored] SpritePainter sprite;

    public SpritePainter Sprite => sprite;
    public string Name { get => SceneObject.ObjectName; set => SceneObject.ObjectName = value; }

    public void Init(Transform _root, RoomSlot _slot)
    {
        Name = _slot.part;
        Transform.SetParent(_root, false);
        Transform.LocalPosition = Vector3.Zero;
        SceneObject.SetActive(false);
    }

    public bool SetPart(Sprite _image, ItemPart _itemPart, InteriorViewSlot.ItemDisplayMode _mode)
    {
        if (_image != null)
        {
            var is3D = RoomBackgroundController.Room is { Data.is3DRoom: true };
            Transform.LocalPosition = is3D ? StandOnFloor(_itemPart.position, _image.Rect.Height) : _itemPart.position;
            sprite.Sprite = _image;
        }
        SceneObject.SetActive(_image != null);
        return _image != null;
    }

    public virtual bool AnimatePart(Sprite _image, ItemPart _itemPart, SlotEffects.AppearEffect _appearEffect) =>
        SetPart(_image, _itemPart, InteriorViewSlot.ItemDisplayMode.normal);

    public void DisablePart()
    {
        StopAllCoroutines();
        sprite.Sprite = null;
        SceneObject.SetActive(false);
    }

    /// <summary>Finds the depth at which the tilted camera sees a part where the flat picture has it. Z is its height above the floor.</summary>
    static Vector3 StandOnFloor(Vector3 flat, float height)
    {
        var pitch = float.DegreesToRadians(GameCamera.Transform.Euler.X);
        return new Vector3(flat.X, flat.Z, (flat.Y - flat.Z - height / 2) / MathF.Sin(pitch));
    }
}
