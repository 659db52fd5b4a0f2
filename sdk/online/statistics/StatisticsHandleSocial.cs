namespace Vantor.SDK;

/// <summary>The handler of the social service, which takes no events.</summary>
public class StatisticsHandleSocial : StatisticsHandle
{
    public override string GetKey => "scl";
}
