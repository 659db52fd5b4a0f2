namespace Vantor.Game;

/// <summary>Hides a piece until there is a merge in one of the four cells beside it.</summary>
public class BoxElement : AbstractElementDecorator
{
    Int2 _currentPosition;

    public BoxElement() { }

    public BoxElement(IElement element, IElement parentElement) : base(element, parentElement) { }

    public override bool CanMove => false;

    public override bool CanDrop(IElement merged) => false;

    public override IElement Clone() => new BoxElement(this, ParentElement);

    public override void Activate(IBoard board, IRecipe recipe)
    {
        base.Activate(board, recipe);
        _currentPosition = board.GetItemPosition(this);
        MergeTools.OnMerge += OnMerge;
    }

    public override void DeActivate()
    {
        MergeTools.OnMerge -= OnMerge;
        base.DeActivate();
    }

    void OnMerge(IBoard board, IElement element)
    {
        if (board != Board || !element.IsEnable || element is BoxElement)
            return;
        var way = board.GetItemPosition(element) - _currentPosition;
        if (Math.Abs(way.X) + Math.Abs(way.Y) <= 1)
            board.Replace(this, ParentElement);
    }
}
