namespace Vantor.Game;

/// <summary>The decorations that show whether the pet has got enough of an item, such as a full and an empty bowl.</summary>
public class VisibleItem
{
    [Stored] ItemData item;
    [Stored, Description("shown when the item's meter is full")] SceneObject[] activeObjects = [];
    [Stored, Description("shown until then")] SceneObject[] inactiveObjects = [];
    [Stored] bool usePuff = true;
    [Stored, Description("the effect at the active objects when the look changes")] string puffNameEnabled = "Puff";
    [Stored, Description("the effect at the inactive objects when the look changes")] string puffNameDisabled = "Puff";

    bool isActive;

    public ItemData Item => item;

    public void SetActive(bool active)
    {
        var isPuffing = usePuff && active != isActive;
        isActive = active;
        Switch(activeObjects, active, isPuffing ? puffNameEnabled : null);
        Switch(inactiveObjects, !active, isPuffing ? puffNameDisabled : null);
    }

    static void Switch(SceneObject[] objects, bool isOn, string puff)
    {
        foreach (var decoration in objects)
        {
            decoration.SetActive(isOn);
            Effects.Play(decoration.Transform.Position, puff);
        }
    }
}
