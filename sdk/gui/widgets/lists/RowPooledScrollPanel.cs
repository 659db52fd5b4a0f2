namespace Vantor.SDK;

/// <summary>A horizontal list with several rows. It fills the first row completely before it starts the next.</summary>
public class RowPooledScrollPanel : PooledScrollPanel
{
    [Stored, Description("no row is shorter")]
    int minInRowCnt = 5;

    int currentCnt;

    protected override int LineCount => inRowCnt;
    protected override int LastPlace => numColumns > 1 ? inRowCnt : elements.Count - 1;

    protected override object FirstWait => timeoutRoutine;

    int inRowCnt
    {
        get
        {
            var count = elements.Count;
            var length = Math.Max(count > numColumns ? count / numColumns : numColumns, minInRowCnt);
            return (count - 1) / length >= numColumns ? length + 1 : length;
        }
    }

    /// <summary>Changes the number of rows.</summary>
    public void SetColumnsCount(int _count)
    {
        numColumns = _count;
        currentCnt = -1;
        UpdateContentSize();
        OnViewMove();
    }

    protected override (int Line, int Column) GetElementPosition(int _index) =>
        numColumns == 1 ? (_index, 0) : (_index % inRowCnt, _index / inRowCnt);

    protected override void CheckVisibility()
    {
        if (currentCnt != elements.Count)
        {
            // When the rows get longer, later rows start with different elements.
            currentCnt = elements.Count;
            top = bottom = -1;
            ResetPositions();
        }
        var (first, last) = VisibleLines();
        SetVisibleBounds(first, last);
    }

    protected override void HidePlace(int _place)
    {
        for (var i = 0; i < numColumns; i++)
            Hide(_place + i * inRowCnt);
    }

    protected override void ShowPlace(int _place)
    {
        if (numColumns == 1)
            Show(_place);
        else
            for (var i = 0; i < numColumns; i++)
                ShowInTime(_place + i * inRowCnt);
    }
}
