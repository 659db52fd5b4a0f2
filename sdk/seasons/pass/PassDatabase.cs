namespace Vantor.SDK;

public class PassDatabase : Database<PassDatabase, PassData, PassDatabase.CategorySettings>
{
    public class CategorySettings : Settings;
}
