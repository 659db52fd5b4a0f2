namespace Vantor.SDK;

/// <summary>Requests a handler of that class. It takes effect only through a <see cref="PreferredHandlerTagFilter"/>.</summary>
public class PreferredHandlerTag : SenderTag<PreferredHandlerTag>
{
    public TypeSerialized HandlerType = new();

    public PreferredHandlerTag() { }

    public PreferredHandlerTag(Type _handlerType) => HandlerType = new(_handlerType);

    public override int GetLocalKey() => HandlerType.GetHashCode();
}
