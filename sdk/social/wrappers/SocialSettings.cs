namespace Vantor.SDK;

/// <summary>Whether the game may post on social networks. No wrapper posts yet.</summary>
public class SocialSettings : DataAsset
{
    [Stored] bool _usePostingToFriends = true, _usePostingToSelf = true;

    public bool usePostingToFriends => _usePostingToFriends;
    public bool usePostingToSelf => _usePostingToSelf;
}
