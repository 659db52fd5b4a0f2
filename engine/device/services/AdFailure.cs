namespace Vantor.Engine;

/// <summary>Why an advertisement did not load or show.</summary>
public sealed record AdFailure(AdFormat Format, string Unit, string Text, int Code) : IAdEvent;
