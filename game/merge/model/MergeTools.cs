namespace Vantor.Game;

/// <summary>Performs merges and announces them. Its events are raised for all boards, so handlers compare the board with their own.</summary>
public static partial class MergeTools
{
    /// <summary>The second argument is the result, which is on the board already.</summary>
    public static Action<IBoard, IElement> OnMerge;

    /// <summary>A merge result, the first argument, has brought an additional piece.</summary>
    public static Action<IElement, IElement> OnDropAdded;

    /// <summary>Returns the object from which the gains of a piece are seen to fly, or null. The board view answers while it is shown.</summary>
    public static event Func<IElement, SceneObject> GainSource;

    /// <param name="currentElement">The piece that received the drop. The result takes its cell.</param>
    public static void Merge(IBoard board, IElement currentElement, IElement merged, IElement newElement)
    {
        var from = board.GetItemPosition(merged);
        var to = board.GetItemPosition(currentElement);
        board.Remove(from);
        board.Remove(to);
        merged.DeActivate();
        currentElement.DeActivate();
        board.Add(newElement, to);
        OnMerge.Execute(board, newElement);
        AddDrop(board, currentElement, newElement);
    }

    /// <summary>Hands out the additional drop of a merge. A piece that finds no cell waits in the funnel.</summary>
    public static void AddDrop(IBoard board, IElement currentElement, IElement newElement)
    {
        var drops = new List<IElement>();
        foreach (var item in (currentElement as SimpleMergeElement)?.AdditionalDrop ?? [])
        {
            var data = ElementDatabase.GetElementDataFromItemData(item.Data);
            if (data == null)
                PlayerItems.Current.AddItem(item, SourceOf(newElement), ProcessMethod.NoCheck);
            else
                for (var i = 0; i < item.Count; i++)
                    drops.Add(data.GetElementCopy());
        }
        foreach (var drop in drops)
        {
            board.AddOrQueue(drop, newElement);
            OnDropAdded.Execute(newElement, drop);
        }
    }

    public static void CallMergeEffect(IBoard board, IElement element) => OnMerge.Execute(board, element);

    public static bool CanConvertItem(IElement conveter, IElement elementToConvert) =>
        conveter is LevelConverterElement tool && elementToConvert is { Recipe: not null, IsEnable: true } and not StateMergeElement
        && !tool.BannedRecipes.Contains(elementToConvert.Data) && tool.ResultFor(elementToConvert) != null;

    /// <summary>Places a piece near another one, or in the funnel when the board is full.</summary>
    public static void AddOrQueue(this IBoard board, IElement element, IElement parent = null)
    {
        if (board.FreeSpace)
            board.AddFromPoint(element, parent);
        else
            board.ParentContext.Funnel.Add(element);
    }

    /// <summary>Takes a piece off the board and puts another one, if there is one, into its cell.</summary>
    public static void Replace(this IBoard board, IElement element, IElement replacement)
    {
        var cell = board.GetItemPosition(element);
        if (board.Remove(cell) && replacement != null)
            board.Add(replacement, cell);
    }

    /// <summary>Turns a piece into an item of the player. It stays on the board when the item does not fit.</summary>
    internal static bool Collect(IElement element, Item item)
    {
        if (!PlayerItems.Current.CanAddItem(item.id, item.Count))
            return false;
        // The piece goes first, because a gain may cause a save.
        var source = SourceOf(element);
        return element.Board.Remove(element) && PlayerItems.Current.AddItem(item, source, ProcessMethod.NoCheck);
    }

    static SceneObject SourceOf(IElement element) => GainSource?.Invoke(element);
}
