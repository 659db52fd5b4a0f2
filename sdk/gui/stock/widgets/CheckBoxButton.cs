namespace Vantor.SDK;

/// <summary>A check box.</summary>
public class CheckBoxButton : SceneComponent, IPointerClick
{
    [Stored] Image checkImage;

    /// <summary>Raised by a click, with the new state.</summary>
    public event Action<bool> OnChange;

    /// <summary>Setting it does not raise <see cref="OnChange"/>.</summary>
    public bool Active
    {
        get => checkImage.Enabled;
        set => checkImage.Enabled = value;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Dragging)
            return;
        Active = !Active;
        OnChange?.Invoke(Active);
    }
}
