/// <summary>A text with links, pictures and faces in it.</summary>
public class RichText : TextEx
{
    List<object?> extenalData = [];
    public void SetExtenalData(System.Collections.IEnumerable? values) => extenalData = [.. (values ?? Array.Empty<object>()).Cast<object?>()];
}
