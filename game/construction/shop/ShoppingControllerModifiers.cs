namespace Vantor.Game;

/// <summary>Lets an animal be dropped into its yard without a confirmation.</summary>
public static class ShoppingControllerModifiers
{
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void InitMe()
    {
        ShoppingController.OnDragFinish -= DisableForAnimals;
        ShoppingController.OnDragFinish += DisableForAnimals;
    }

    static void DisableForAnimals(IMapObject dragged, ref bool? showConfirm, bool isQuick)
    {
        if (dragged is MapObject { data.Entity: IYardAnimal })
            showConfirm = false;
    }
}
