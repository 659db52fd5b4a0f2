namespace Vantor.SDK;

/// <summary>Base of the parts that show a character with a speech bubble. Each derived class has its own default character.</summary>
public abstract class UIDialogCharacter<TPart> : UIDialogPart where TPart : UIDialogCharacter<TPart>
{
    [Stored] SceneObject mobBubble;
    [Stored] Text mobBubbleText;
    [Stored] MobPrefabPool prefabPool;

    [Description("shows the character's name")]
    [Stored, MayBeLeftOut] Text nameText;

    /// <summary>Shown for an id that is no registered character.</summary>
    public static SceneObject PrefabDefault { get; private set; }
    public static string FirstAnimation { get; private set; }

    protected void Show(int id, string animation, string bubbleText)
    {
        if (PrefabDefault == null)
            (PrefabDefault, FirstAnimation) = (prefabPool.PrefabDefault, prefabPool.FirstAnimation);
        mobBubbleText.text = bubbleText;
        mobBubble.SetActive(!string.IsNullOrEmpty(bubbleText));
        var characters = CharacterPrefabs.Instance != null ? CharacterPrefabs.Instance.Prefabs : [];
        var character = Array.Find(characters, known => known.Entity != null && known.Entity.ID == id);
        if (character == null)
            prefabPool.Init(PrefabDefault, FirstAnimation, false);
        else if (string.IsNullOrWhiteSpace(animation))
            prefabPool.Init(character.Prefab);
        else
            prefabPool.Init(character.Prefab, animation, false);
        nameText.text = (character ?? Array.Find(characters, static known => known.Prefab == PrefabDefault))?.Name.Localize();
    }
}
