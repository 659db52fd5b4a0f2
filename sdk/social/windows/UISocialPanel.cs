namespace Vantor.SDK;

/// <summary>Shows a login button for each social wrapper.</summary>
public class UISocialPanel : SceneComponent
{
    [Stored] GUIList socialsList;

    protected override void WhenCreated()
    {
        SocialManager.Socials.ForEach(AddButton);
        SocialManager.OnSocialRegister += AddButton;
    }

    protected override void WhenDestroyed() => SocialManager.OnSocialRegister -= AddButton;

    void AddButton(SocialWrapper wrapper) => socialsList.GetItem<UIItemSocialButton>().Init(wrapper);
}
