namespace Vantor.SDK;

public enum AnalyticsPlatformStatus
{
    None = 0,
    Initializing = 1,
    Successful = 2,
    Failed = 3,
}
