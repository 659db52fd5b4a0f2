namespace Vantor.SDK;

/// <summary>The kind of thing that asks. Tags of different kinds stand side by side.</summary>
public class SenderEnumTag : SenderTag<SenderEnumTag>
{
    public SenderEnum Tag;

    public SenderEnumTag() { }

    public SenderEnumTag(SenderEnum _tag) => Tag = _tag;

    public override int GetLocalKey() => Maths.Hash(Tag.Value);
}
