namespace Vantor.SDK;

/// <summary>One portrait to choose.</summary>
public class AvatarPrefab : GUIItem
{
    public enum SelectMode { Off = 0, Select = 1 }
    public enum ActiveMode { Off = 0, Active = 1 }

    [Stored] TextureImage image;
    [Stored, Description("mode 1 marks the portrait that was tapped")] ModeSwitcher selectModeSwitcher;
    [Stored, Description("mode 1 marks the portrait that the player has now")] ModeSwitcher activeModeSwitcher;
    [Stored] Button button;

    string avatarName;
    IAvatarShop owner;

    public static event Action<Texture> OnSelectAvatar;

    public SelectMode selectMode { get => (SelectMode)selectModeSwitcher.Mode; set => selectModeSwitcher.Mode = (int)value; }
    public ActiveMode activeMode { get => (ActiveMode)activeModeSwitcher.Mode; set => activeModeSwitcher.Mode = (int)value; }

    public void Init(IAvatarShop owner, Texture texture, string avatarName, bool isSelected)
    {
        Init();
        (this.owner, this.avatarName, image.Texture) = (owner, avatarName, texture);
        selectMode = isSelected ? SelectMode.Select : SelectMode.Off;
        activeMode = isSelected ? ActiveMode.Active : ActiveMode.Off;
        button.Clicks.Clear();
        button.Clicks.Add(Select);
    }

    public void Select()
    {
        owner.SelectAvatar(avatarName);
        selectMode = SelectMode.Select;
        OnSelectAvatar.Execute(image.Texture);
    }

    public void Unselect() => selectMode = SelectMode.Off;
}
