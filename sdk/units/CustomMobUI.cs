/*
 * Connects a window's request event to a character pool: a key is looked up in the stored list,
 * and its character is shown with a looping animation. The subscription lasts from creation to
 * destruction, while disabling only parks the copy.
 */
namespace Vantor.SDK;

/// <summary>Shows the character that a window asks for by its key.</summary>
public class CustomMobUI : SceneComponent
{
    [Stored, Description("the character to show for each key")] List<IndexItem> index = [];
    [Stored] MobPrefabPool mobPrefabPool;

    [Stored, Description("a component that implements IUseUIMob")]
    SceneComponent _targetUI;

    public IUseUIMob targetUI => _targetUI as IUseUIMob;

    protected override void WhenCreated() => targetUI?.OnUIMobRequest += OnRequest;

    protected override void WhenDisabled() => mobPrefabPool.Deinit();

    protected override void WhenDestroyed() => targetUI?.OnUIMobRequest -= OnRequest;

    void OnRequest(string key)
    {
        // An unknown key, or an item without a character, leaves the present one on show.
        if (index.Find(item => item.key == key) is { displayCharacter: { } character })
            mobPrefabPool.Init(character.GetPrefab(), character.Animation, true);
    }

    public class IndexItem
    {
        public string key = "";
        public CharacterPrefabs.DisplayCharacter displayCharacter = new();
    }
}
