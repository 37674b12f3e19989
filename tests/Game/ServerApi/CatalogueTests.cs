/*
 * Runs every Catalogue row against the fixture's fake server, once with good answers and once,
 * chat aside, with refusals, and compares what was sent and what was read. HTTP questions are
 * answered through Server.Answer and checked afterwards; chat questions wait on a socket until
 * AnswerChat replies. A last test uses reflection to keep the catalogue complete.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.ServerApi;
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class CatalogueTests : ServerApiFixture
{
    [Fact]
    public void Every_request_asks_and_reads_as_the_servers_speak()
    {
        OpenSockets();
        // CheckQuestion takes one question per row from this queue, so anything left from opening
        // the sockets would shift all comparisons.
        Server.Questions.Clear();
        Server.Answer = path => Catalogue.Rows.First(r => path.EndsWith(r.Path, StringComparison.Ordinal)).Answer;
        foreach (var row in Catalogue.Rows)
        {
            var request = row.Ask(Api);
            Assert.Equal((row.Name, AsyncOperationStatusId.Pending), (request.Name, request.Status));
            Assert.Throws<InvalidOperationException>(() => row.Read(request));
            if (row.IsChat) AnswerChat(row);
            Ended(request);

            Assert.True(request.IsCompletedSuccessfully, request.StatusText);
            Assert.Equal(1700000000123, request.Timestamp);
            // A reader may use fewer numbers than there are: "7" and "7 8" both pass, "8 7" does
            // not.
            Assert.True("7 8 9 10".StartsWith(row.Read(request), StringComparison.Ordinal), $"{row.Name} was read as {row.Read(request)}");
            if (!row.IsChat) CheckQuestion(row);
        }
    }

    [Fact]
    public void Every_refusal_ends_its_request_with_the_servers_reason()
    {
        OpenSockets();
        // The {0} must come through as plain text in StatusText and not be taken for a format
        // placeholder.
        Server.Answer = _ => """{"success":false,"timestamp":5,"message":"Not {0} now"}""";
        foreach (var row in Catalogue.Rows.Where(r => !r.IsChat))
        {
            var request = Ended(row.Ask(Api));
            Assert.Equal((AsyncOperationStatusId.Failure, 5), (request.Status, request.Timestamp));
            Assert.Equal($"{row.Name} response error: Not {{0}} now", request.StatusText);
            Assert.Throws<InvalidOperationException>(() => row.Read(request));
        }
        Assert.Empty(Told);
    }

    [Fact]
    public void The_catalogue_knows_every_request()
    {
        string[] loadsContent = ["Login", "LoginWorld", "LoadAssetsManifest", "LoadAssetBundle", "SendFeedback"];
        var requests = typeof(WwwServerApi).GetMethods().Where(m => m.ReturnType.IsAssignableTo(typeof(IServerRequest))).Select(m => m.Name).Distinct();
        // Both sides are sorted, so row order is free, but only the method names are made
        // distinct: a row listed twice fails.
        Assert.Equal(requests.Except(loadsContent).Order(), Catalogue.Rows.Select(r => r.Name).Order());
    }

    private void CheckQuestion(Catalogue.Row row)
    {
        Assert.True(Server.Questions.TryDequeue(out var question));
        Assert.Equal(("POST", (row.IsMain ? $"/api/v{ServerApiHelper.VersionCode}" : "") + row.Path), (question.Method, question.Path));
        Assert.Equal(row.Body == null ? ["token"] : ["token", "jsonData"], question.Fields.Keys);
        // The row's name is compared with itself only so that a failure shows which request went
        // wrong.
        Assert.Equal((row.Name, "t1", row.Body), (row.Name, question.Fields["token"], question.Fields.GetValueOrDefault("jsonData")));
    }

    private void AnswerChat(Catalogue.Row row)
    {
        var line = Server.Lines[1];
        JsonNode? frame = null;
        Until(() => line.Heard.TryDequeue(out frame), $"{row.Name} is asked");
        Assert.Equal(row.Body == null ? ["url", "requestId", "token"] : ["url", "requestId", "token", "jsonData"], frame!.AsObject().Select(m => m.Key));
        Assert.Equal((Server.Address + row.Path, "t1"), ((string?)frame["url"], (string?)frame["token"]));
        Assert.Equal(row.Body, frame["jsonData"]?.ToJsonString());

        var answer = JsonNode.Parse(row.Answer)!;
        // The reply must carry the id of the question. A JsonNode can have only one parent, so
        // assigning it without a clone would throw.
        answer["requestId"] = frame["requestId"]!.DeepClone();
        line.Say(answer.ToJsonString(JsonSerializerOptions.Default));
    }
}
