namespace Vantor.Game;

/// <summary>Now and then puts a twin of a merge result beside it, in a bubble.</summary>
public class BubbleSpawner
{
    [Stored, Description("a piece whose template is a BubbleElement")] ElementData bubbleData;
    [Stored, Description("the first that includes the result's level counts")] List<BubbleSpawnerSettings> bubbleSettings = [];
    [Stored, Description("the most bubbles on the board; 0 or less for no limit")] int maxBubbleCount = -1;
    public bool spawnerEnable;

    MergeContext _context;

    /// <summary>It listens even while it is switched off, so that a lesson can switch it on.</summary>
    public void Initialization(MergeContext context)
    {
        _context = context;
        DeInitialization();
        MergeTools.OnMerge += OnMerge;
    }

    public void DeInitialization() => MergeTools.OnMerge -= OnMerge;

    void OnMerge(IBoard board, IElement element)
    {
        if (!spawnerEnable || board != _context.Board || element.Data.BubblePrice is not { Count: > 0 } price || price.Data == null || IsAtLimit(board))
            return;
        if (bubbleSettings.Find(settings => settings.IsInclude(element))?.CanSpawn(element) != true || bubbleData.GetElementCopy() is not BubbleElement bubble)
            return;
        bubble.ParentElement = element.Data.GetElementCopy();
        bubble.IsBubble = true;
        board.AddFromPoint(bubble, element);
    }

    bool IsAtLimit(IBoard board) => maxBubbleCount > 0 && board.ToList().FindAll(static element => element is BubbleElement).Count >= maxBubbleCount;
}
