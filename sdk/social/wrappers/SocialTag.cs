namespace Vantor.SDK;

/// <summary>Names a kind of social wrapper in the content.</summary>
public class SocialTag : CustomIndex<Type>
{
    public static readonly Type DUMMY = typeof(DummySocialWrapper), GAME_SERVICE = typeof(GameServiceSocialWrapper), VALLEY_POST = typeof(ValleyPostWrapper);
}
