namespace Vantor.SDK;

/// <summary>Owns a list of portraits to choose from.</summary>
public interface IAvatarShop
{
    void SelectAvatar(string name);
}
