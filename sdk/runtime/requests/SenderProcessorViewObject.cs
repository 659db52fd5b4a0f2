namespace Vantor.SDK;

/// <summary>Adds a tag with the scene object that represents the sender.</summary>
public class SenderProcessorViewObject : SenderProcessor
{
    public override bool DeriveTags(object _originalSource, CompositeSender _tags)
    {
        if (_originalSource is IObjectGetter getter)
            _tags.AddTag(new ViewObjectTag(getter));
        else if (ExGameObject.TryGetGameObject(_originalSource, out var view))
            _tags.AddTag(new ViewObjectTag(view));
        else
            return false;
        return true;
    }
}
