namespace Vantor.SDK;

/// <summary>Asks for a handler of that class, where a filter heeds it: see <see cref="PreferredHandlerTagFilter"/>.</summary>
public class PreferredHandlerTag : SenderTag<PreferredHandlerTag>
{
    public TypeSerialized HandlerType = new();

    public PreferredHandlerTag() { }

    public PreferredHandlerTag(Type _handlerType) => HandlerType = new(_handlerType);

    public override int GetLocalKey() => HandlerType.GetHashCode();
}
