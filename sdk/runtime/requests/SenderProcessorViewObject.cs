namespace Vantor.SDK;

/// <summary>Notes the scene object that stands for who asks.</summary>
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
