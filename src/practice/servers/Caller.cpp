/*
 * Plays a client over real HTTPS connections: one to the market's master server, opened at once,
 * and one to a world, opened on entering. Logging in with the master yields a master session,
 * which enterWorld exchanges for a world session and a town. From then on, ask sends both with
 * each call, and remembers the newest notification so that the next call can name it. All calls
 * end in send, which reports failures by an empty record and the status 0.
 */
#include "practice/servers/Caller.h"

#include <httplib.h>
#include <openssl/pem.h>

#include <tuple>

#include "practice/servers/Servers.h"

namespace korvadia::practice {
namespace {

// The caller gets the store and must free it or pass it on. The store holds its own reference to
// the certificate, so the one from reading is released here.
X509_STORE* trusting(const std::string& pem) {
    const std::unique_ptr<BIO, int (*)(BIO*)> memory(BIO_new_mem_buf(pem.data(), int(pem.size())), BIO_free);
    X509* certificate = PEM_read_bio_X509(memory.get(), nullptr, nullptr, nullptr);
    X509_STORE* store = X509_STORE_new();
    X509_STORE_add_cert(store, certificate);
    X509_free(certificate);
    return store;
}

// The address has the form domain:port, so "practice.test:8443" gives "practice.test" here and
// 8443 in portOf.
std::string domainOf(const Servers& servers) { return servers.address().substr(0, servers.address().find(':')); }
int portOf(const Servers& servers) { return std::stoi(servers.address().substr(servers.address().find(':') + 1)); }

}  // namespace

// A connection that stays open.
struct Caller::Line {
    Line(const Servers& servers, const std::string& host) : client(host + "." + domainOf(servers), portOf(servers)) {
        // Connects to this machine without asking DNS, while the certificate is still checked
        // against the full host name.
        client.set_hostname_addr_map({{host + "." + domainOf(servers), "127.0.0.1"}});
        // otherwise the system's certificates are read, too, which takes long
        client.set_ca_cert_path("", "/dev/null");
        client.set_ca_cert_store(trusting(servers.certificate()));  // the client owns it from now on
        client.set_keep_alive(true);
        client.set_tcp_nodelay(true);
        client.set_read_timeout(30);
    }

    httplib::SSLClient client;
};

// The name of the master's host is built from the member _market, which is declared before _master
// and so is already set. The parameter has been moved from by then.
Caller::Caller(const Servers& servers, std::string market)
    : _servers(servers), _market(std::move(market)), _master(std::make_unique<Line>(servers, _market + "0")) {}

// Defined here because unique_ptr can only delete a Line where the struct is complete.
Caller::~Caller() = default;

void Caller::enterAsGuest() {
    const Record answer = askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest");
    const Record& account = answer.at("result").as_object();
    _masterSession = text(account, "master_session_id");
    enterWorld(text(account, "world_id"));
}

void Caller::enter(const std::string& name, const std::string& password) {
    const Record answer = askMaster("ApiMasterAuthentication.login", {{"player_name", name},
                                                                      {"password", password},
                                                                      {"auth_type", "auth_type_normal"},
                                                                      {"distinct_session_id_needed", "true"},
                                                                      {"clean_logout", "true"}});
    _masterSession = text(answer.at("result").as_object(), "sessionid");
    enterWorld(_market + "1");
}

// Goes around the master and its login: the servers hand out session and town directly, so
// _masterSession stays as it was.
void Caller::enterAs(Id player) {
    const std::string world = _market + "1";
    _world = std::make_unique<Line>(_servers, world);
    std::tie(_session, _town) = _servers.admit(world, player);
    _lastNotice = 0;
}

// Needs _masterSession. The town is 0 until the answer to the first call in the world names it. If
// a login fails, at() throws for the missing result.
void Caller::enterWorld(const std::string& world) {
    const Record admission = askMaster("ApiMasterGameBridge.loginToGameWorld",
                                       {{"world_id", world}, {"terminate_vacation_confirmed", false}});
    _session = text(admission.at("result").as_object(), "session_id");
    _world = std::make_unique<Line>(_servers, world);
    _town = _lastNotice = 0;
    const Record entry = ask("ApiGameLogin.finalizeGameLogin", {{"cid", "1"}, {"restart", false}}, {.quiet = true});
    _town = whole(entry.at("result").as_object(), "initial_town_id");
}

Record Caller::askMaster(const std::string& call, const Record& params, const Manner& manner) {
    return send(*_master, "ssid=" + _masterSession, call, params, manner);
}

// One of the enter methods must have run, as _world is null before. Notifications with the ids 5,
// 9 and 7 leave 9 in _lastNotice.
Record Caller::ask(const std::string& call, const Record& params, const Manner& manner) {
    const Record answer = send(*_world, "gsid=" + _session, call, params, manner);
    if (const json::value* notices = answer.if_contains("notifications"); notices && notices->is_array())
        for (const json::value& notice : notices->get_array())
            if (notice.is_object()) _lastNotice = std::max(_lastNotice, whole(notice.get_object(), "id"));
    return answer;
}

// Takes the parameters by value, as it adds its own to them.
Record Caller::send(Line& line, const std::string& query, const std::string& call, Record params,
                    const Manner& manner) {
    params["nlreq_id"] = _lastNotice;
    if (manner.quiet) params["nl_skip"] = true;
    const std::size_t dot = call.find('.');
    const json::object body{
        {"class_name", call.substr(0, dot)}, {"method_name", call.substr(dot + 1)}, {"params", params}};
    const httplib::Params form{{"json", json::serialize(body)}};
    const httplib::Headers headers{{"X-API-VERSION", std::to_string(manner.version)}};
    const std::string path = "/api?" + query + "&town_id=" + std::to_string(_town);

    const httplib::Result result =
        manner.get ? line.client.Get(path + "&" + httplib::detail::params_to_query_str(form), headers)
                   : line.client.Post(path, headers, form);
    _status = result ? result->status : 0;
    boost::system::error_code error;
    const json::value answer = result ? json::parse(result->body, error) : json::value();
    return answer.is_object() ? answer.get_object() : Record();
}

}  // namespace korvadia::practice
