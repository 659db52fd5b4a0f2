namespace Vantor.Game;

/// <summary>A piece that holds another one, its parent. Presets and the bubble spawner set the parent, so templates have none.</summary>
public abstract class AbstractElementDecorator : SimpleMergeElement
{
    protected AbstractElementDecorator() { }

    protected AbstractElementDecorator(ElementData data) : base(data) { }

    protected AbstractElementDecorator(IElement element, IElement parentElement) : base(element) => ParentElement = parentElement;

    public IElement ParentElement { get; set; }

    public override bool CanDrop(IElement merged) => ParentElement != null && CanMerge(Recipe, ParentElement, merged);

    public override void OnDrop(IElement merged)
    {
        // It is the decorator that has a cell, so the result replaces the decorator.
        if (CanDrop(merged) && Recipe.Get(ParentElement, merged) is { } result)
        {
            AdditionalDrop = (ParentElement as SimpleMergeElement)?.AdditionalDrop;
            MergeTools.Merge(Board, this, merged, result);
        }
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["pe"] = SerializeTools.SerializeIElement(ParentElement);
        return data;
    }

    /// <exception cref="FormatException">The content is of an unknown kind. The caller then keeps the whole record.</exception>
    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        var content = data.Get<JsonObject>("pe");
        ParentElement = SerializeTools.DeserializeIElement(content);
        if (content != null && ParentElement == null)
            throw new FormatException("Its content is of an unknown kind.");
    }
}
