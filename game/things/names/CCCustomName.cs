namespace Vantor.Game;

/// <summary>Holds the name that the player has given to an entity.</summary>
public class CCCustomName : CustomComponent
{
    const string NameKey = "cn";

    [Stored, Description("the key of the name that it has at first; left out, the name of its type")]
    string defaultName = "";

    [Stored] int maxLength = 32;

    string customName = "";

    public string Name
    {
        get => GetName();
        set => SetName(value);
    }

    public int MaxLength => maxLength;

    /// <summary>The key of the name of the entity's type.</summary>
    public string TypeTitle => string.IsNullOrEmpty(Owner.EntityData.Title) ? Owner.EntityData.ObjectName : Owner.EntityData.Title;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        customName = GetDefaultName();
        CustomComponentsController.OnDeserializeComponent -= Deserialize;
        CustomComponentsController.OnDeserializeComponent += Deserialize;
    }

    public override void DeInit()
    {
        CustomComponentsController.OnDeserializeComponent -= Deserialize;
        base.DeInit();
    }

    public string GetDefaultName() => string.IsNullOrEmpty(defaultName) ? "" : defaultName.Localize();

    public string GetName() => string.IsNullOrEmpty(customName) ? TypeTitle.Localize() : customName;

    /// <summary>Tidies the white space and cuts a long name. A blank name restores the default one.</summary>
    public void SetName(string newName)
    {
        if (string.IsNullOrWhiteSpace(newName))
        {
            customName = GetDefaultName();
            return;
        }
        customName = string.Join(' ', newName.Split((char[])null, StringSplitOptions.RemoveEmptyEntries));
        // Half of a surrogate pair could not be saved.
        if (customName.Length > maxLength)
            customName = customName[..(maxLength > 0 && char.IsHighSurrogate(customName[maxLength - 1]) ? maxLength - 1 : maxLength)];
    }

    public override JsonObject Serialize() => new() { [NameKey] = customName };

    public void Deserialize(EntityBase entityBase, string key, string json)
    {
        if (entityBase == Owner && (key == CustomComponentsController.GetLegacyKey(this) || key == nameof(CCCustomName)))
            customName = JsonObject.FromJson(json) is { } saved ? saved.Get(NameKey, GetDefaultName()) : GetDefaultName();
    }
}
