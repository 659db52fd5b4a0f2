namespace Vantor.SDK;

/// <summary>
/// Gives each entity one of several looks, always the same one for the same seed. Things that were built one after the other differ, because their
/// seeds are consecutive numbers.
/// </summary>
public class EntityRandomMode : SceneComponent, IEntityView, IRandomized
{
    [Stored, MayBeLeftOut] ModeSwitcher switcher;

    public void Init(EntityBase _base, EntityData _data) { }

    public void Randomize(int _seed) => ApplyMode(_seed);

    public void ApplyMode(int _seed) => switcher.Mode = (int)((uint)_seed % Math.Max(switcher.Count, 1));
}
