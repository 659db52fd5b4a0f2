namespace Vantor.SDK;

/// <summary>A character at a position on the screen. Two speakers are equal when both are the same.</summary>
public sealed class ConversationSpeaker : IEquatable<ConversationSpeaker>
{
    [Stored, ConversationSpeakerPosition] string position = "";
    [Stored] CharacterPrefabs.DisplayCharacter character;
    [Stored] bool useCustomName;

    [Stored, Description("the key of a name shown in place of the character's own")]
    string customName = "";

    [Stored, Description("replaces the character's own animation")]
    string customAnimation = "";

    public ConversationSpeaker() { }

    public ConversationSpeaker(EntityData entity, string position) => (character, this.position) = (new(entity), position);

    public string Position => position;
    public CharacterPrefabs.DisplayCharacter Character => character;

    /// <summary>True while it says the present phrase.</summary>
    public bool IsActive { get; set; }

    /// <summary>The key of its name.</summary>
    public string NameTag => useCustomName ? customName : Entity != null ? Entity.ObjectName : "";

    /// <summary>Assigning null clears the custom animation, unless the database says that it is kept.</summary>
    public string Animation
    {
        get => string.IsNullOrWhiteSpace(customAnimation) ? character?.Animation : customAnimation;
        set
        {
            if (value != null || ConversationDatabase.Instance == null || !ConversationDatabase.Instance.SaveCustomAnimation)
                customAnimation = value;
        }
    }

    /// <summary>The character's entry, or null.</summary>
    internal EntityData Entity => character == null ? null : character.Entity;

    public bool Equals(ConversationSpeaker other) => other != null && position == other.position && Entity == other.Entity;

    public override bool Equals(object other) => Equals(other as ConversationSpeaker);

    public override int GetHashCode() => ((position?.GetHashCode() ?? 0) * 397) ^ (Entity != null ? Entity.GetHashCode() : 0);
}
