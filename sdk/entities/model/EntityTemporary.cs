namespace Vantor.SDK;

/// <summary>An entity that is never saved.</summary>
public class EntityTemporary : EntityBase
{
    public override void Init()
    {
        base.Init();
        IsTemporary = true;
    }
}
