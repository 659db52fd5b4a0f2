namespace Vantor.SDK;

/// <summary>The sign-in of a platform's games service. It must call back on the main thread.</summary>
public interface IGameServiceSignIn
{
    enum Status { Success, InternalError, Cancelled }

    bool IsAuthenticated { get; }
    string UserId { get; }
    string DisplayName { get; }
    string PictureAddress { get; }
    IEnumerable<(string Id, string UserName, Texture Picture)> Friends { get; }

    void Activate();
    void SignIn(bool isInteractive, Action<Status> onDone);

    /// <summary>Fills <see cref="Friends"/> and calls back, also after a failure.</summary>
    void LoadFriends(Action onDone);
}
