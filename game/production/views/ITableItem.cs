namespace Vantor.Game;

/// <summary>Something on a building's view that shows a product which the player can take.</summary>
public interface ITableItem
{
    EntityProduction Drop { get; }

    bool AllowMulticollect => true;

    bool TryClaim();
}
