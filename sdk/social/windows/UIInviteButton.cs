namespace Vantor.SDK;

/// <summary>Invites friends through one social network.</summary>
public class UIInviteButton : GUIItem
{
    [Stored] Image icon;
    [Stored, Description("that of its own object if left out")] EnhancedButton myButton;

    SocialWrapper myWrapper;

    public void Init(SocialWrapper wrapper)
    {
        myWrapper = wrapper;
        icon.Sprite = DBSocialIcons.GetIcon(wrapper.GetKey());
        Init();
    }

    protected override void WhenEnabled()
    {
        if (myButton == null)
            myButton = SceneObject.Get<EnhancedButton>();
        myButton.OnTap += Invite;
    }

    protected override void WhenDisabled() => myButton.OnTap -= Invite;

    void Invite(bool isPress)
    {
        if (isPress)
            myWrapper.CallFunction(SocialFunction.Invite, PlayerNetwork.InviteMessage);
    }
}
