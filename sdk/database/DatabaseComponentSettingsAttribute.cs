/*
 * Carries a uniqueness flag and a list of database types, empty if none are given.
 */
namespace Vantor.SDK;

[AttributeUsage(AttributeTargets.Class)]
public class DatabaseComponentSettingsAttribute(params Type[] allowedDatabases) : Attribute, IDatabaseComponentSettings
{
    public bool IsUnique { get; set; }
    public Type[] AllowedDatabases { get; } = allowedDatabases;
}
