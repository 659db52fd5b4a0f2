namespace Vantor.SDK;

public enum NetworkMode : byte
{
    Normal = 0,
    NeedLogin = 1,
    /// <summary>The server is under maintenance.</summary>
    TechWorks = 2,
    Offline = 3,
}
