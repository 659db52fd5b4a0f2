namespace Vantor.SDK;

/// <summary>An id on a named social network.</summary>
public readonly record struct SocialID(string networkName, string id);
