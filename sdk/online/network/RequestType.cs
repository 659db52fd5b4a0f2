namespace Vantor.SDK;

/// <summary>The mode of a form request. The member's name is what is sent and signed.</summary>
public enum RequestType : byte
{
    None = 0,
    Init = 1,
    Get = 2,
    Save = 3,
    Load = 4,
    Update = 5,
    Delete = 6,
    New = 7,
    GetList = 8,
    DeleteSave = 9,
}
