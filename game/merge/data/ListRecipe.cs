namespace Vantor.Game;

/// <summary>A chain: two equal pieces merge into one of the next level.</summary>
public class ListRecipe : IRecipe
{
    [Stored, Description("the chain, the lowest level first")] List<ElementData> _list = [];

    public ListRecipe() { }

    public ListRecipe(List<ElementData> list) => _list = list;

    public List<ElementData> Elements => _list;

    /// <summary>Levels count from 1. An entry that is not in the chain has level 0.</summary>
    public int ElementLevel(ElementData data) => _list.IndexOf(data) + 1;

    public bool CanMerge(IElement elementLeft, IElement elementRight) => elementLeft.Data.ID == elementRight.Data.ID && HasNext(elementLeft.Data);

    public IElement Get(IElement elementLeft, IElement elementRight)
    {
        var next = HasNext(elementLeft.Data) ? _list[ElementLevel(elementLeft.Data)] : null;
        return next == null ? null : next.GetElementCopy();
    }

    public bool ElementWasCreated(ElementData element) => false;

    bool HasNext(ElementData data) => ElementLevel(data) is var level and > 0 && level < _list.Count;
}
