namespace Vantor.Game;

/// <summary>Makes its calls when the pointer comes onto it.</summary>
public sealed class UIDropArea : SceneComponent, IPointerEnter
{
    public DesignerEvent Entered = new();

    public void OnPointerEnter(PointerEvent e) => Entered.Invoke();
}
