/*
 * Wraps a SimplePool and leaves the binding to its caller, which runs Init after SpawnElement and
 * Deinit before DeSpawn or Clear.
 */
namespace Vantor.Game;

/// <summary>The pool of the views of pieces.</summary>
public class UIElementSpawner : SceneComponent
{
    [Stored] SimplePool _spawnPool;

    public UIBoardElement SpawnElement(IElement element) => _spawnPool.Spawn<UIBoardElement>(Transform);

    public void DeSpawn(UIBoardElement view) => _spawnPool.DeSpawn(view);

    public void Clear() => _spawnPool.DeSpawnAll();
}
