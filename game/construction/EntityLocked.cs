namespace Vantor.Game;

/// <summary>A building that cannot be used yet. It is never saved, and a tap names a level above the highest.</summary>
public class EntityLocked : EntityBase
{
    public override void Init()
    {
        base.Init();
        var map = GetData<ComponentMapObjectData>();
        map.IsDraggable = false;
        map.OnSelectFirst += BlockIt;
    }

    public override JsonObject Serialize() => null;

    static bool BlockIt(bool isOwner)
    {
        SoaringText.Show(PlayerExperience.Maxlevel + 1, 1);
        return true;
    }
}
