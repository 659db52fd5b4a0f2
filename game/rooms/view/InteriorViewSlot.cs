namespace Vantor.Game;

/// <summary>A slot of a room that is drawn in the interface. It plays no effects.</summary>
public class InteriorViewSlot : SceneComponent, IInteriorViewSlot
{
    public enum ItemDisplayMode : byte
    {
        normal = 0,
        cleanPreview = 1,
        buildPreview = 2,
    }

    protected Image image;
    protected RectTransform rectTransform;

    public string Name { get => SceneObject.ObjectName; set => SceneObject.ObjectName = value; }

    public virtual void Init(Transform _root, RoomSlot _slot)
    {
        Name = _slot.part;
        (image, rectTransform) = (SceneObject.Get<Image>(), (RectTransform)Transform);
        rectTransform.SetParent(_root, false);
        (rectTransform.LocalPosition, rectTransform.LocalScale) = (Vector3.Zero, Vector3.One);
        rectTransform.AnchorMin = rectTransform.AnchorMax = Vector2.Zero;
        SceneObject.SetActive(false);
    }

    public virtual bool SetPart(Sprite _image, ItemPart _itemPart, ItemDisplayMode _mode)
    {
        if (_image != null)
        {
            var part = _itemPart.PlacedBy(_image);
            rectTransform.AnchoredPosition = new Vector2(part.position.X, part.position.Y);
            rectTransform.SizeDelta = part.size;
            image.Sprite = _image;
        }
        SceneObject.SetActive(_image != null);
        return _image != null;
    }

    public virtual bool AnimatePart(Sprite _image, ItemPart _itemPart, SlotEffects.AppearEffect _appearEffect) =>
        SetPart(_image, _itemPart, ItemDisplayMode.normal);

    public void DisablePart()
    {
        StopAllCoroutines();
        image.Sprite = null;
        SceneObject.SetActive(false);
    }
}
