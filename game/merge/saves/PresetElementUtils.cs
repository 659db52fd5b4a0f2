namespace Vantor.Game;

public static class PresetElementUtils
{
    /// <summary>Returns a new piece, in its box or bubble if it has one. Null for an empty preset.</summary>
    public static IElement GetElement(this PresetElement presetElement)
    {
        var element = presetElement.ElementData == null ? null : presetElement.ElementData.GetElementCopy();
        element?.IsEnable = presetElement.Enable;
        if (presetElement.Decorator == null || presetElement.Decorator.GetElementCopy() is not AbstractElementDecorator decorator)
            return element;
        decorator.ParentElement = element;
        return decorator;
    }
}
