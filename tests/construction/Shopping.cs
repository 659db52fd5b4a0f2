namespace Cloverfold.Tests;

/// <summary>Uses the shop as a player does.</summary>
static class Shopping
{
    /// <summary>Opens the shop at a type and returns its cell.</summary>
    public static ShopItem Cell(string type)
    {
        ShopWindow.Show(Valley.Type(type));
        Play.Wait(0.4f);
        return ShopWindow.instance.GetItemObject(ShopWindow.instance.GetItemPath(Valley.Type(type)));
    }

    /// <summary>Presses the cell's button and returns the entity that then waits for the player's answer.</summary>
    public static EntityBase Pick(string type)
    {
        var cell = Cell(type);
        Play.Tap(SimulatedPlayer.PlaceOf(cell.Transform.Find(cell.Mode.Value == ShopItem.Modes.Ready ? "Buy" : "Take").SceneObject));
        Play.Wait(1.2f);
        return ((MapObject)Map.DraggedObject).data.Entity;
    }

    /// <summary>Buys it and leaves it on the first free place.</summary>
    public static EntityBase Buy(string type)
    {
        var entity = Pick(type);
        Valley.Answer(Icons.ok);
        return entity;
    }
}
