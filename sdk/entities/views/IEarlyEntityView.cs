namespace Vantor.SDK;

/// <summary>An <see cref="IEntityView"/> that needs its entity before the view is switched on.</summary>
public interface IEarlyEntityView
{
    void InitEarly(EntityBase _base, EntityData _data);
}
