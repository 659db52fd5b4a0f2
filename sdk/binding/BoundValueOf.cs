namespace Vantor.SDK;

/// <summary>A value that a component finds by itself: designers write `{ owner: ShopWindow, key: Price }`.</summary>
public class BoundValue<TValue> : BoundValue<TValue, IBindingDataType<TValue>>
{
    public BoundValue() { }

    public BoundValue(SceneComponent _owner, string _key, BindingConverter _converter) : base(_owner, _key, _converter) { }
}
