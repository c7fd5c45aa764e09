namespace Tivane.Tests.Api;

public sealed class EnvelopeTests
{
    [Fact]
    public void An_envelope_is_what_the_server_reads()
    {
        var envelope = new APIStruct { Guid = "1" };
        envelope.SetStruct(new ErrorStruct { Message = "Gone \"home\"" });
        const string Json = """{"CurrentTime":0,"Guid":"1","StructNames":["ErrorStruct"],"Structs":["{\"StatusCode\":0,\"Message\":\"Gone \\\"home\\\"\",\"ErrorCode\":\"\"}"]}""";
        Assert.Equal(Json, envelope.GetSerialize());
        var back = APIStruct.GetDeserializeAPIStruct(System.Text.Encoding.UTF8.GetBytes(Json))!;
        Assert.Equal("Gone \"home\"", Assert.IsType<ErrorStruct>(back.GetStruct(0)).Message);
    }
}
