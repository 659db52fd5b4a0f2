namespace Vantor.Game;

/// <summary>A part of a delivery window that other parts can follow.</summary>
public interface IUIElement
{
    event Action<object> OnInit, OnDeInit, OnSelected;
}
