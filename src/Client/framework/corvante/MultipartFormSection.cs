namespace QIR.CORVANTE;

/// <summary>One field of a multipart form, or a file if it has a file name.</summary>
public sealed record MultipartFormSection(string Name, byte[] Data, string? FileName = null)
{
    public static HttpContent Join(IEnumerable<MultipartFormSection> sections)
    {
        var form = new MultipartFormDataContent();
        foreach (var (name, data, fileName) in sections)
            if (fileName is null) form.Add(new ByteArrayContent(data), name);
            else form.Add(new ByteArrayContent(data), name, fileName);
        return form;
    }
}
