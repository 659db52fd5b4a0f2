namespace Vantor.SDK;

/// <summary>What a <see cref="UIQuestListScroller"/> shares with its cells.</summary>
public class QuestListContext
{
    public Action<int> OnCellSelected, OnCellClicked;

    int selectedIndex = -1;

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (selectedIndex != value)
                Select(value);
        }
    }

    /// <summary>Raises <see cref="OnCellSelected"/> even if the index is the same as before.</summary>
    internal void Select(int index)
    {
        selectedIndex = index;
        OnCellSelected?.Invoke(index);
    }
}
