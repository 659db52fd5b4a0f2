namespace Vantor.SDK;

/// <summary>Marks a login button. It has no behaviour.</summary>
public class LoginButton : SceneComponent;
