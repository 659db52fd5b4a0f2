namespace Vantor.SDK;

/// <summary>A component of a view that needs to know its entity.</summary>
public interface IEntityView
{
    void Init(EntityBase _base, EntityData _data);

    void DeInit(EntityBase _base, EntityData _data) { }
}
