namespace Vantor.Game;

/// <summary>A piece on a merge board, in its funnel or in its inventory. Every piece is a clone of its entry's template.</summary>
public interface IElement : ISerializable<JsonObject>
{
    event Action<bool> OnEnableStateChange;

    /// <summary>One piece is dragged over another. Both raise these, each with the other one.</summary>
    event Action<IElement> OnStartBeingHovered, OnStopBeingHovered;

    ElementData Data { get; }

    /// <summary>Null when the board has no recipe for it.</summary>
    IRecipe Recipe { get; }

    /// <summary>The board that it is on, or was on last.</summary>
    IBoard Board { get; }

    bool CanMove { get; }

    /// <summary>False while it is locked.</summary>
    bool IsEnable { get; set; }

    bool IsBubble { get; set; }

    /// <summary>True while it is on a board.</summary>
    bool IsActivate { get; }

    /// <summary>The player has tapped it while it was selected.</summary>
    void Tap();

    bool CanDrop(IElement merged);
    void OnDrop(IElement merged);
    void Activate(IBoard board, IRecipe recipe);

    /// <summary>May be called twice in a row.</summary>
    void DeActivate();

    void OnHover(bool isHoverBegin, IElement overhover);
    IElement Clone();
}
