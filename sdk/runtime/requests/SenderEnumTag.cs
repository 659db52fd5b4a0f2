namespace Vantor.SDK;

/// <summary>A tag for the kind of a sender. A sender may have tags of several kinds.</summary>
public class SenderEnumTag : SenderTag<SenderEnumTag>
{
    public SenderEnum Tag;

    public SenderEnumTag() { }

    public SenderEnumTag(SenderEnum _tag) => Tag = _tag;

    public override int GetLocalKey() => Maths.Hash(Tag.Value);
}
